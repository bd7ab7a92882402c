import { createStore } from '@/data/stores/createStore';

type Field = string | readonly string[];
export type Fields = Readonly<Record<string, Field>>;

export type FormOptions<Values extends Fields> = {
  /** Gets the unsaved fields, and all values as the form showed them. */
  send: (news: Partial<Values>, shown: Values) => Promise<unknown>;
  /** Reverts a field that couldn't be saved. By default the edit stays for the next save. */
  givesWay?: boolean;
};

type State<Values> = {
  /** Fields that were edited here and aren't stored yet. All others show the stored value. */
  edits: Partial<Values>;
  isSaving: boolean;
  failure: unknown;
};

/** A form without a save button: it saves whenever somebody leaves one of its fields. */
export function createSelfSavingForm<Values extends Fields>(
  initial: Values,
  { send, givesWay = false }: FormOptions<Values>,
) {
  const state = createStore<State<Values>>({ edits: {}, isSaving: false, failure: null });
  const patch = (change: Partial<State<Values>>) => state.set({ ...state.get(), ...change });

  let stored = initial;
  const unsaved = (fields: Partial<Values>) =>
    pick(fields, (name) => !isSame(fields[name], stored[name]));

  let tell = (_failure: unknown) => {};
  let isRunning = false;
  /** The edits for the next request, as they were when a field was last left. */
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
      // If another save is waiting, it sends this again.
      if (!next) {
        patch({ failure });
        tell(failure);
      }
    }

    // If another save is waiting, the edit stays: reverted now, the field would flicker.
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

    /** Sends the form's current values. One request at a time: later edits follow in the next. */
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

    tellFailuresTo(screen: typeof tell) {
      tell = screen;
    },

    /** Takes over stored values: from another phone, or from a save of ours without an answer. */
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
