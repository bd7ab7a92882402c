import { sendOnce } from '../api/sendOnce';
import type { Kind } from './kinds';

/** Every request goes out in the member's name. */
export type Asker = { token: string; familyId: string };

type Trace<Answer> = Answer & { id: string };

/** For a request that the service would carry out twice: how to see that a lost one has arrived. */
export type Once<Input, Answer, Data> = {
  /** The kind of data in which it leaves a trace, and how to ask for that. */
  kind: Kind;
  fetch: (by: Asker) => Promise<Data>;
  /** What such a request leaves behind. One more of those than before: it has arrived. */
  tracesOf: (data: Data, input: Input) => readonly Trace<Answer>[];
  /**
   * For a form, whose next try may be reworded: brings up to date what an earlier one has made.
   * Without it, only the very same request is taken for another try.
   */
  correct?: (by: Asker, made: Trace<Answer>, input: Input) => Promise<Answer>;
  /** The form's name, if it may be closed and opened again between two tries. */
  form?: string;
};

type Request<Input, Answer, Data> = {
  by: Asker;
  input: Input;
  send: () => Promise<Answer>;
  /** What the screen knows of that kind. */
  shown: { data: Data | undefined; isInvalidated: boolean } | undefined;
  /** The place that asks: another one's tries are not its own. */
  place: string;
};

export const askOnce = <Input, Answer, Data>(
  { fetch, tracesOf, correct, form }: Once<Input, Answer, Data>,
  { by, input, send, shown, place }: Request<Input, Answer, Data>,
) =>
  sendOnce(form ?? (correct ? place : `${place} ${JSON.stringify(input)}`), {
    send,
    // Data that is yet to learn of the tap before would take that tap's trace for this one's.
    known: shown?.isInvalidated ? undefined : shown?.data,
    async look(before): Promise<Trace<Answer> | null> {
      if (!before) return null;
      const old = new Set(tracesOf(before, input).map(({ id }) => id));
      return tracesOf(await fetch(by), input).find(({ id }) => !old.has(id)) ?? null;
    },
    correct: correct && ((made) => correct(by, made, input)),
  });
