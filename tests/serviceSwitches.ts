import type { createClient } from '../service/testing/client';
import type { GivenChat } from '../service/testing/givenChat';
import type { ChatEntry } from '../src/contracts/chat/entries';

export type Fault = {
  path: string;
  method?: string;
  /** How many requests fail. Default: 1. With null, all until `mend`. */
  times?: number | null;
  delayMs?: number;
  status?: number;
  message?: string;
  retryAfterSec?: number;
  connection?: 'drop' | 'stall' | 'cut';
  /** The request succeeds, and only its response is lost. */
  carriedOut?: boolean;
};

export type LoggedRequest = {
  at: string;
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
  status: number;
};

export type Letter = {
  kind: 'verify' | 'reset' | 'enter';
  to: string;
  code: string | null;
  token: string;
  link: string;
};

/** The service's test endpoints. */
export function switchesOf(client: ReturnType<typeof createClient>) {
  async function ask<Answer>(route: string, body?: unknown): Promise<Answer> {
    const answer = await client.send(route, { body });
    if (answer.status >= 300) throw new Error(`${route}: ${answer.status} ${answer.body?.message}`);
    return answer.body;
  }

  return {
    /** Restores the demo family, with its records around `now`. */
    reset: async (now?: string) => {
      await ask('POST /_test/reset', { now });
    },
    spoil: (fault: Fault) => ask('POST /_test/faults', fault),
    mend: () => ask('DELETE /_test/faults'),
    moveClock: (now: string | null) => ask('POST /_test/clock', { now }),
    /** Adds entries to a chat that no phrase would bring, or a long history. */
    giveChat: async (given: GivenChat) =>
      (await ask<{ entries: ChatEntry[] }>('POST /_test/chat', given)).entries,
    linkTelegram: (code: string) => ask('POST /_test/telegram-link', { code }),
    /** Makes a member's consent outdated, as after a new policy. */
    lapseConsent: (memberId: string) => ask('POST /_test/lapse-consent', { memberId }),
    requests: async (path: string, method?: string) => {
      const query = new URLSearchParams({ path, ...(method && { method }) });
      const { requests } = await ask<{ requests: LoggedRequest[] }>(`GET /_test/requests?${query}`);
      return requests;
    },
    /** Newest first. */
    letters: async () => (await ask<{ letters: Letter[] }>('GET /_test/letters')).letters,
  };
}
