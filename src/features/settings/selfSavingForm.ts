import { createStore } from '@/data/stores/createStore';

type Field = string | readonly string[];
export type Fields = Readonly<Record<string, Field>>;

export type FormOptions<Values extends Fields> = {
  /** Gets what the service doesn't have yet, and the whole form as it was on the screen. */
  send: (news: Partial<Values>, shown: Values) => Promise<unknown>;
  /** What couldn't be saved gives way to what is stored. Otherwise it stays, to be sent again. */
  givesWay?: boolean;
  onFailure?: (failure: unknown) => void;
};

type State<Values> = {
  /** The fields that were changed here and aren't stored yet. The others show what is. */
  edits: Partial<Values>;
  isSaving: boolean;
  failure: unknown;
};

/** A form without a button: it is saved whenever somebody has finished with one of its fields. */
export function createSelfSavingForm<Values extends Fields>(
  initial: Values,
  { send, givesWay = false, onFailure }: FormOptions<Values>,
) {
  const state = createStore<State<Values>>({ edits: {}, isSaving: false, failure: null });
  const patch = (change: Partial<State<Values>>) => state.set({ ...state.get(), ...change });

  let stored = initial;
  const unsaved = (fields: Partial<Values>) =>
    pick(fields, (name) => !isSame(fields[name], stored[name]));

  let isRunning = false;
  /** The edits as they were when a field was last left, until it is their turn. */
  let next: Partial<Values> | null = null;

  async function takeTurn(edits: Partial<Values>) {
    const wanted = tidy(edits);
    const news = pick(unsaved(wanted), (name) => wanted[name] !== '');
    const hasNews = !isEmpty(news);
    patch({ isSaving: hasNews, failure: null });

    try {
      if (hasNews) await send(news, { ...stored, ...wanted });
      stored = { ...stored, ...news };
    } catch (failure) {
      // The next in line sends it again.
      if (!next) {
        patch({ failure });
        onFailure?.(failure);
      }
    }

    // Set back now, a field that the next in line sends again would jump there and back.
    const kept = givesWay && !next ? {} : unsaved(wanted);
    const now = state.get().edits;
    patch({
      edits: pick(now, (name) => name in kept || now[name] !== edits[name]),
      isSaving: next !== null,
    });
  }

  return {
    state,
    edit: (edits: Partial<Values>) => patch({ edits: { ...state.get().edits, ...edits } }),

    /** Sends what the form shows now. One request at a time: a later one brings the rest. */
    async save() {
      next = state.get().edits;
      if (isRunning) return;
      isRunning = true;
      while (next) {
        const edits = next;
        next = null;
        await takeTurn(edits);
      }
      isRunning = false;
    },

    /** The service may hear of a change from another phone, or of ours although no answer came. */
    follow(latest: Values) {
      if (isSame(latest, stored)) return;
      stored = latest;
      const edits = unsaved(state.get().edits);
      if (isEmpty(edits)) patch({ edits, failure: null });
    },
  };
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const isEmpty = (fields: object) => Object.keys(fields).length === 0;

const tidy = <Values extends Fields>(fields: Partial<Values>) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.trim() : value,
    ]),
  ) as Partial<Values>;

const pick = <Values extends Fields>(
  fields: Partial<Values>,
  isWanted: (name: string) => boolean,
) =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => isWanted(name))) as Partial<Values>;
