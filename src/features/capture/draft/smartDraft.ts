import { replaceEqualDeep } from '@tanstack/react-query';
import type { FamilyMember } from '@/contracts/members';
import type { ReminderValue } from '@/contracts/reminders';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { isAboutSecret } from '@/contracts/rules/phrase/secret/isAboutSecret';
import { isSecret } from '@/contracts/rules/phrase/secret/isSecret';
import { createStore } from '@/data/stores/createStore';
import type {
  ComposerPreset,
  DraftEdits,
  RecordDraft,
  RecordKind,
  RewardValue,
} from '@/time/recordForm/draft';
import { type WallDate, wallOfInstant } from '@/time/wallDate';
import { isShownToSomebody, memberToggled, privacySwitched } from '../phrase/edits';
import { presetDraft } from '../phrase/kinds';
import { readPhrase } from '../phrase/readPhrase';
import { type Choices, choicesOfPreset, liveDraft } from './liveDraft';

export type Household = {
  me: FamilyMember | null;
  members: ReadonlyMap<string, FamilyMember>;
  timeZone: string;
  usualReward: RewardValue;
  /** Returns the titles of what only `me` can see. */
  secrets: () => readonly string[];
};

type Given = {
  text: string;
  /** The time of the last keystroke: «через час» counts from here. */
  now: Date;
  choices: Choices;
  household: Household;
  /** The same array at every keystroke: the meanings of its names are worked out only once. */
  family: readonly FamilyMember[];
};

/** Each part keeps its identity until its content changes. */
export type Typed = Given & {
  today: WallDate;
  draft: RecordDraft | null;
  /** The draft without its title and items, which are all that most keystrokes change. */
  outline: RecordDraft | null;
};

const atHome = (household: Household) => ({
  household,
  family: [...household.members.values()],
});

export type SmartDraft = ReturnType<typeof createSmartDraft>;

/**
 * The text in the composer, the draft made of it, and the ways to correct it by hand. It is a
 * store, so that a keystroke re-renders only what it has changed.
 */
export function createSmartDraft(
  household: Household,
  preset?: ComposerPreset,
  recalled?: (Choices & Pick<Given, 'text' | 'now'>) | null,
) {
  const untouched = choicesOfPreset(preset);
  const { kind, edits, reminderPick } = recalled ?? untouched;
  const choices = { kind: kind ?? untouched.kind, edits, reminderPick };
  const { get, set, subscribe } = createStore(
    withDraft(
      {
        text: recalled?.text ?? '',
        now: recalled?.now ?? new Date(),
        choices,
        ...atHome(household),
      },
      preset,
    ),
  );

  const change = (part: Partial<Given>) =>
    set(replaceEqualDeep(get(), withDraft({ ...get(), ...part }, preset)));
  let isOnItsWay = false;
  const choose = (part: Partial<Choices>) => {
    if (!isOnItsWay) change({ choices: { ...get().choices, ...part } });
  };

  return {
    get,
    subscribe,
    setHousehold: (household: Household) => change(atHome(household)),
    reset: () => choose(untouched),
    /** While a draft is being saved, a wheel that is still gliding must not change the ticket. */
    hold(isHeld: boolean) {
      isOnItsWay = isHeld;
    },
    setKind: (kind: RecordKind | null) => choose({ kind }),
    edit: (part: Partial<DraftEdits>) => choose({ edits: { ...get().choices.edits, ...part } }),
    setReminders: (reminderPick: ReminderValue[] | null) => choose({ reminderPick }),

    /**
     * Once its text is deleted, the draft starts from its preset again, but keeps the place and the
     * note, which were typed separately. A deleted title is taken from the text again. «Косте не
     * говори» decides anew who sees the record, like the lock.
     */
    write(text: string) {
      const { choices, text: before, household, family } = get();
      const asksForPrivacy = (words: string) => isSecret(normalizePhrase(words), family);
      const isEmptied = text.trim() === '' && before.trim() !== '';
      const { title, location, note, onlyMine } = choices.edits;
      const isShown = onlyMine === false || isShownToSomebody(choices.edits, household.me?.id);
      const isHidden = isShown && asksForPrivacy(text) && !asksForPrivacy(before);
      const edits = isEmptied
        ? { ...untouched.edits, location, note }
        : {
            ...choices.edits,
            title: title?.trim() ? title : undefined,
            ...(isHidden && { onlyMine: undefined, secretWith: undefined }),
          };
      change({ text, now: new Date(), choices: { ...(isEmptied ? untouched : choices), edits } });
    },

    toggleMember(memberId: string) {
      const { draft, choices, household } = get();
      if (draft) choose({ edits: memberToggled(choices.edits, draft, memberId, household.me?.id) });
    },

    setOnlyMine(onlyMine: boolean) {
      const { draft, choices, household } = get();
      const people = { selfId: household.me?.id, participantIds: draft?.participantIds ?? [] };
      choose({ edits: privacySwitched(choices.edits, { onlyMine, ...people }) });
    },
  };
}

function withDraft(given: Given, preset?: ComposerPreset): Typed {
  const { text, now, choices, household, family } = given;
  const { timeZone } = household;
  // A text may have been typed before midnight: its «завтра» is today by now.
  const today = wallOfInstant(new Date(), { timeZone });
  const read =
    readPhrase(text, {
      now,
      timeZone,
      members: family,
      selfId: household.me?.id,
    }) ?? (preset ? presetDraft(preset, today) : null);
  // «Напомни завтра купить удочку» tells no more people than the shopping list does.
  const isOwnReminder =
    /^\s*напомни/i.test(text) && read?.kind === 'task' && read.participantIds.length === 0;
  const heard =
    isOwnReminder && isAboutSecret(read.title, household.secrets())
      ? { ...read, onlyMine: true }
      : read;
  const draft = heard && liveDraft(heard, choices, { ...household, today });
  return { ...given, today, draft, outline: draft && { ...draft, title: '', items: [] } };
}
