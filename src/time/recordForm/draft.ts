import type { ReminderValue } from '@/contracts/reminders';
import type { PhrasePeople } from '@/contracts/rules/phrase/people';
import type { WallDate } from '@/contracts/rules/zonedTime';
import type { WallTime } from './wallTime';

/** What the composer files by itself. */
export type RecordKind = 'event' | 'task' | 'purchase';

/** What it hands to Тамиро. */
export type AskKind = 'question' | 'edit';

export type DraftKind = RecordKind | AskKind;

/** A task's reward as forms edit it. With `needsCheck` an adult looks first, then the stars come. */
export type RewardValue = { stars: number | null; needsCheck: boolean };

/** What phrases don't say, but for «напомни»: a hand on the ticket sets it. */
type HandSet = {
  onlyMine?: boolean;
  repeatMonths?: number;
  /** The series' own last day. It beats `repeatMonths`. */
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
  /** Whom the phrase speaks of: an event is for all of them, a task for those who are to do it. */
  people?: PhrasePeople;
  /** What is to be bought; empty for every other kind. */
  items: string[];
  location?: string;
  note?: string;
  /** «врач 31 апреля в 10»: Тамиро asks which day is meant. */
  isDayUnclear?: boolean;
};

type PeopleEdits = { added: string[]; dropped: string[] };

/** The changes made on the ticket. They are laid over every new reading, so typing on keeps them. */
export type DraftEdits = HandSet &
  PeopleEdits &
  Partial<Pick<RecordDraft, 'title' | 'day' | 'time'>> & {
    /** «Каждую неделю» is no weekday yet: it follows the day, whichever is chosen later. */
    repeat?: number[] | 'weekly' | null;
    location: string;
    note: string;
    /** The people as they were when «Только я» was switched on. */
    beforePrivate?: PeopleEdits;
  };

/** How a screen opens the composer: for a day of the calendar, for a child's task. */
export type ComposerPreset = { kind: 'event' | 'task'; day?: WallDate; participantIds?: string[] };
