import type { ReminderValue } from '@/contracts/reminders';
import type { PhrasePeople } from '@/contracts/rules/phrase/people/people';
import type { WallDate } from '@/contracts/rules/zonedTime';
import type { WallTime } from './wallTime';

/** What the composer creates by itself. */
export type RecordKind = 'event' | 'task' | 'purchase';

/** What the composer passes on to Тамиро. */
export type AskKind = 'question' | 'edit';

export type DraftKind = RecordKind | AskKind;

/** A task's reward in forms. `needsCheck`: an adult checks the task before the stars are given. */
export type RewardValue = { stars: number | null; needsCheck: boolean };

/** Details set on the ticket, the draft's preview. Phrases lack them, except for «напомни». */
type HandSet = {
  onlyMine?: boolean;
  repeatMonths?: number;
  /** The chosen last day of the series. Overrides `repeatMonths`. */
  repeatUntil?: WallDate | null;
  reminders?: ReminderValue[];
  durationMin?: number;
  reward?: RewardValue;
};

export type RecordDraft = HandSet & {
  kind: DraftKind;
  title: string;
  day: WallDate | null;
  time: WallTime | null;
  /** Weekdays, 0 for Sunday. */
  repeat: number[] | null;
  participantIds: string[];
  /** The people in the phrase. An event is for all of them, a task for those who have to do it. */
  people?: PhrasePeople;
  /** What to buy. Empty for every other kind. */
  items: string[];
  location?: string;
  note?: string;
  /** «врач 31 апреля в 10»: Тамиро has to ask which day is meant. */
  isDayUnclear?: boolean;
  /** «купить хлеб и забрать Мишу в 17»: Тамиро makes several records of it. */
  isMixed?: boolean;
};

type PeopleEdits = { added: string[]; dropped: string[] };

/** Changes made on the ticket. They are applied again whenever the phrase changes. */
export type DraftEdits = HandSet &
  PeopleEdits &
  Partial<Pick<RecordDraft, 'title' | 'day' | 'time'>> & {
    /** «Каждую неделю» has no fixed weekday: it follows the day, even one that is chosen later. */
    repeat?: number[] | 'weekly' | null;
    location: string;
    note: string;
    /** The people before «Только я» was switched on. */
    beforePrivate?: PeopleEdits;
    /** The people whom the ticket named while it was a secret, once one was tapped. */
    secretWith?: string[];
  };

/** How a screen opens the composer: for a day of the calendar, for a child's task. */
export type ComposerPreset = { kind: 'event' | 'task'; day?: WallDate; participantIds?: string[] };
