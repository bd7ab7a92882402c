import type { EventPatch } from '@/contracts/calendar';
import { MAX_EVENT_DESCRIPTION_LENGTH } from '@/contracts/constants';
import { pluralRu } from '@/contracts/rules/plural';
import { ApiError, isOvertaken } from '../api/errors';
import { showActionToast } from '../stores/actionToast';
import { draftAt } from '../stores/drafts';
import { mergeLines } from './mergeLines';

/** An edit of a text that the whole family can change. */
export type TypedText = {
  /** The record's id. */
  id: string;
  text: string;
  /** The text as it was when the member began to type. */
  over: string;
};

/** Texts that this phone has sent for a record, each with what the member had typed. */
const sentFor = (id: string) => draftAt<ReadonlyMap<string, string>>(`sent for ${id}`, new Map());

/** What was typed for a record since the last response, each text with the stored one it changes. */
const originsFor = (id: string) =>
  draftAt<ReadonlyMap<string, string>>(`origins for ${id}`, new Map());

/**
 * Called before an edit with an optimistic update is sent. The next edit may begin from its text,
 * and this one may still fail.
 */
export function rememberOrigin({ id, text, over }: TypedText) {
  const origins = originsFor(id);
  const origin = origins.get().get(over) ?? over;
  origins.set(new Map(origins.get()).set(text, origin));
}

/** The typed text, merged with what others have changed in the stored one meanwhile. */
export function withOthersLines({ id, text, over }: TypedText, stored: string): string {
  if (stored === over) return text;
  // After a lost response the stored text may be our own last attempt, not somebody else's edit.
  // And `over` may be an edit of ours that has failed.
  const base = sentFor(id).get().get(stored) ?? originsFor(id).get().get(over) ?? over;
  return mergeLines({ base, stored, mine: text });
}

type Request<Answer> = {
  /** The text as the service has it now. Undefined if the record was deleted. */
  stored: string | undefined;
  limit: number;
  /** `replaces`: the stored text, for the service to compare. */
  send: (text: string, replaces: string) => Promise<Answer>;
};

const MAX_TRIES = 3;

/**
 * `save` fetches a text, merges it with an edit and sends it. If somebody else was faster, it does
 * so again.
 */
export async function mergeAgain<Answer>(save: () => Promise<Answer>): Promise<Answer> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await save();
    } catch (error) {
      if (!isOvertaken(error) || tries === MAX_TRIES) throw error;
    }
  }
}

/** Saves the typed text, and keeps what others have changed there meanwhile. */
export async function saveSharedText<Answer>(
  typed: TypedText,
  { stored = typed.over, limit, send }: Request<Answer>,
): Promise<Answer> {
  const text = withOthersLines(typed, stored);
  if (text.length > limit && text !== typed.text) {
    const excess = text.length - limit;
    const symbols = pluralRu(excess, 'символ', 'символа', 'символов');
    throw new ApiError(
      413,
      `Текст успели дополнить. Чтобы поместились обе правки, сократи свою на ${excess} ${symbols}`,
    );
  }
  const sent = sentFor(typed.id);
  sent.set(new Map(sent.get()).set(text, typed.text));
  const answer = await send(text, stored);
  // After a response it is certain what is stored, so earlier attempts are forgotten.
  sent.set(new Map([[text, typed.text]]));
  originsFor(typed.id).set(new Map());
  if (text !== typed.text) {
    showActionToast({ text: 'Текст успели изменить — обе правки сохранены', shownMs: 6000 });
  }
  return answer;
}

type RecordNote = { id: string; over: string | null; stored: string | null | undefined };

/** Sends the edit of an event or a task. Its description is merged with other people's changes. */
export const saveWithNote = <Answer>(
  patch: EventPatch,
  { id, over, stored = over }: RecordNote,
  send: (patch: EventPatch) => Promise<Answer>,
): Promise<Answer> =>
  patch.description === undefined
    ? send(patch)
    : saveSharedText(
        { id, text: patch.description ?? '', over: over ?? '' },
        {
          stored: stored ?? '',
          limit: MAX_EVENT_DESCRIPTION_LENGTH,
          send: (text, replaces) => send({ ...patch, description: text || null, replaces }),
        },
      );
