import { mayPass } from './errors';

type Request<Known, Answer> = {
  /** How things stand before it. */
  known: Known;
  send: () => Promise<Answer>;
  /** Reads how they stand now: what the request has done since `before`, or null. */
  look: (before: Known) => Promise<Answer | null>;
};

/**
 * For requests without a key, which the service would carry out twice. After silence we look
 * whether one has arrived: at once, and again before the next try under the same `name`, since the
 * request may have been slower than our look.
 */
export function createSendOnce<Known>() {
  /** Those that met silence, with how things stood before them. */
  const unanswered = new Map<string, Known>();

  return async <Answer>(name: string, { known, send, look }: Request<Known, Answer>) => {
    const sendAndLook = (before: Known) =>
      send().catch(async (error) => {
        // A gateway that gives up waiting knows no more than we do.
        if (!mayPass(error)) throw error;
        unanswered.set(name, before);
        const found = await look(before).catch(() => null);
        if (!found) throw error;
        return found;
      });

    const earlier = unanswered.get(name);
    const answer = (earlier && (await look(earlier))) ?? (await sendAndLook(earlier ?? known));
    unanswered.delete(name);
    return answer;
  };
}
