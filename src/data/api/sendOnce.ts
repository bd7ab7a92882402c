import { mayPass } from './errors';

type Request<Known, Answer, Trace extends Answer> = {
  /** How things stand before it. */
  known: Known;
  send: () => Promise<Answer>;
  /** Reads how they stand now: what such a request has done since `before`, or null. */
  look: (before: Known) => Promise<Trace | null>;
  /** For a wish that may be reworded between two tries: brings up to date what the earlier did. */
  correct?: (done: Trace) => Promise<Answer>;
};

type Unanswered<Known, Trace> = { before: Known; looks: (() => Promise<Trace | null>)[] };

/** What met silence, with how things stood before the first try. */
const unanswered = new Map<string, Unanswered<unknown, unknown>>();

/**
 * For requests without a key, which the service would carry out twice. After silence we look
 * whether one has arrived: at once, and again before the next try under the same `name`, since the
 * request may have been slower than our look.
 */
export async function sendOnce<Known, Answer, Trace extends Answer>(
  name: string,
  { known, send, look, correct }: Request<Known, Answer, Trace>,
): Promise<Answer> {
  // One name stands for one kind of request.
  const earlier = unanswered.get(name) as Unanswered<Known, Trace> | undefined;
  const { before, looks } = earlier ?? { before: known, looks: [] };
  const lookNow = () => look(before);

  /** What an earlier try in other words has done. */
  const findOther = async () => {
    for (const lookForIt of looks) {
      const done = await lookForIt();
      if (done) return done;
    }
    return null;
  };

  const sendAndLook = async () => {
    const other = correct && (await findOther());
    return (other ? correct(other) : send()).catch(async (error) => {
      // A gateway that gives up waiting knows no more than we do.
      if (!mayPass(error)) throw error;
      unanswered.set(name, { before, looks: [...looks, lookNow] });
      const found = await lookNow().catch(() => null);
      if (!found) throw error;
      return found;
    });
  };

  const answer = (earlier && (await lookNow())) ?? (await sendAndLook());
  unanswered.delete(name);
  return answer;
}
