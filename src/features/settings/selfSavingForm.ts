import { createStore } from '@/data/stores/createStore';

type Field = string | readonly string[];
export type Fields = Readonly<Record<string, Field>>;

export type FormOptions<Values extends Fields> = {
  /** Gets what the service doesn't have yet, and the whole form as it was on the screen. */
  send: (news: Partial<Values>, shown: Values) => Promise<unknown>;
  /** What couldn't be saved gives way to what is stored. Otherwise it stays, to be sent again. */
  givesWay?: boolean;
  onSaved?: () => void;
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
  { send, givesWay = false, onSaved, onFailure }: FormOptions<Values>,
) {
  const state = createStore<State<Values>>({ edits: {}, isSaving: false, failure: null });
  const patch = (change: Partial<State<Values>>) => state.set({ ...state.get(), ...change });

  let stored = initial;
  let line: Promise<unknown> = Promise.resolve();
  let waiting = 0;

  async function takeTurn(edits: Partial<Values>) {
    const wanted = tidy(edits);
    // Asked again after the request, when more is stored.
    const isUnsaved = (name: string) => !isSame(wanted[name], stored[name]);
    const news = pick(wanted, (name) => isUnsaved(name) && wanted[name] !== '');
    let hasFailed = false;

    if (Object.keys(news).length > 0) {
      patch({ isSaving: true, failure: null });
      try {
        await send(news, { ...stored, ...wanted });
        stored = { ...stored, ...news };
        if (waiting === 0) onSaved?.();
      } catch (failure) {
        hasFailed = true;
        patch({ failure });
        onFailure?.(failure);
      }
    }

    // The next in line sends it again: set back now, the field would jump there and back.
    const stays = !givesWay || (hasFailed && waiting > 0);
    const now = state.get().edits;
    const isNewer = (name: string) => now[name] !== edits[name];
    patch({
      edits: pick(now, (name) => isNewer(name) || (stays && isUnsaved(name))),
      isSaving: waiting > 0,
    });
  }

  return {
    state,
    edit: (edits: Partial<Values>) => patch({ edits: { ...state.get().edits, ...edits } }),

    /** Sends what the form shows now. One request at a time: a later one brings the rest. */
    save() {
      const { edits } = state.get();
      waiting += 1;
      line = line.then(() => {
        waiting -= 1;
        return waiting === 0 ? takeTurn(edits) : null;
      });
    },

    /** The service may hear of a change from another phone. */
    follow(latest: Values) {
      stored = latest;
    },
  };
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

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
