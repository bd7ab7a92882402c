import type { CalendarEntry, EventRepeat, EventSource } from '@/contracts/calendar';
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { ChatAssistantEntry, ChatUserEntry } from '@/contracts/chat/entries';
import type { ReminderPayload } from '@/contracts/chat/reminder';
import type { PersonalDataExport } from '@/contracts/dataExport';
import type { Note, Purchase } from '@/contracts/lists';
import type { FamilyMember } from '@/contracts/members';
import type { MemoryItem } from '@/contracts/memory';
import type { ReminderValue } from '@/contracts/reminders';
import type { Prize, PrizeRequest, StarEntry } from '@/contracts/rewards';

// The rows of the service's database. Most are records as the app reads them, with a few internal
// fields, which the reply's schema removes.

export type Row = { id: string; familyId: string };

export type FamilyRow = Row & {
  name: string;
  timezone: string;
  createdAt: string;
  deletion: { initiatorMemberId: string; cancelAt: string } | null;
  /** The key of the registration that founded the family. */
  requestKey: string | null;
  rewardsStarted: boolean;
};

export type Consent = { policyVersion: string; grantedAt: string; byGuardian: boolean };

export type MemberRow = Row & {
  profile: FamilyMember;
  email: string | null;
  passwordHash: string | null;
  joinedAt: string;
  /** When somebody who was a child in this family became an adult. */
  adultSince?: string;
  consent: Consent | null;
  linkedAt: string | null;
  goalPrizeId: string | null;
  /** Ids of the news and joined notices that the member has already seen. */
  seenHints: string[];
  invitedById: string | null;
  /** The family invite with which they joined. */
  inviteCode?: string;
  inviteExhausted: boolean;
};

/**
 * The id is the key of the request with which the member joined. Until they have signed in another
 * way or signed out, a request with this key is a retry.
 */
export type JoinRow = Row & { memberId: string };

/** The id is the hash of the token, so the file alone signs nobody in. */
export type SessionRow = Row & {
  memberId: string;
  createdAt: string;
  endedByPassword: boolean;
  /** The member was removed from the family, and their phone has yet to tell them. */
  endedByRemoval?: boolean;
};

/**
 * The id is the code itself. `memberId`: who invites, or whose profile the code opens or links. A
 * code of the kind 'child' is a member's own. Adults who can't sign in alone get one, too.
 */
export type CodeRow = Row & {
  kind: 'family' | 'child' | 'telegram';
  memberId: string;
  /** The adult who issued a member's own code, and may have kept it. */
  issuedById?: string;
  expiresAt: string;
  uses: number;
};

/**
 * Letters aren't sent: they are stored with their code and link, for developers who try out the
 * app.
 */
export type LetterRow = Row & {
  memberId: string;
  kind: 'verify' | 'reset' | 'enter';
  to: string;
  token: string;
  code: string | null;
  sentAt: string;
  expiresAt: string;
  used: boolean;
};

export type ChildJoinRow = Row & {
  token: string;
  /** A secret of the phone that asks. */
  requestKey?: string;
  inviteCode?: string;
  displayName: string;
  /** The child of the family who had this name when the adults were asked. */
  childId?: string;
  /** The consent of an adult who had first asked as a child, by mistake. */
  ownConsent?: Consent;
  status: 'pending' | 'declined' | 'approved';
  memberId: string | null;
  approvedById?: string;
  createdAt: string;
  expiresAt: string;
};

export type MemberRequestRow = Row & {
  kind: 'MAKE_CHILD' | 'REMOVE';
  memberId: string;
  requestedById: string;
  createdAt: string;
};

/** The id is the push token. */
export type DeviceRow = Row & { memberId: string; sessionId: string; platform: string };

export type EventRow = Row &
  CalendarEntry & {
    source: EventSource | null;
    requestKey: string | null;
    updatedAt: string;
    /** Reminders due before this moment belong to an earlier start, and don't fire. */
    remindFrom: string;
    /** The reminders that were wished for, as long as the start is too near for some of them. */
    wishedReminders?: ReminderValue[];
    /** The child who reported the task done. */
    checkRequestedById: string | null;
    /** The done record that this turn of a repeating task follows. */
    followsId: string | null;
    /** Whether it came by itself, because nobody had ticked the turn that it follows. */
    followsMissed?: boolean;
    /** The start of this turn of a repeating task before somebody moved it. */
    movedFrom?: string;
    /** The series' values of the fields that were changed by hand in this lesson alone. */
    usual?: Partial<CalendarEntry>;
    /** The id of its repeat, if the series began on other weekdays. */
    repeatId?: string;
    /** The series to which it belonged until «Не повторять» was chosen for it. */
    leftSeriesId?: string;
    /** In lessons that were edited before `usual` existed: their day of the series. */
    plannedDay?: string;
  };

/** The rule of a repeating record. Its id is the `repeatId` of its records, or else `seriesId`. */
export type SeriesRow = Row & { repeat: EventRepeat };

export type ReminderRow = Row & {
  memberId: string;
  payload: ReminderPayload;
  status: 'PENDING' | 'SHOWN' | 'DONE';
  /** The record, value and start of a reminder, so that it is created only once. */
  cause: string;
  createdAt: string;
  sendAt: string;
};

export type PurchaseRow = Row &
  Omit<Purchase, 'forRecord'> & {
    eventId: string | null;
    /** It is only private for as long as its record is. */
    isHiddenWithRecord?: boolean;
  };
export type NoteRow = Row & Note;
export type MemoryRow = Row & MemoryItem;

export type PrizeRow = Row & Prize & { archived: boolean };
export type PrizeRequestRow = Row & PrizeRequest;
export type StarRow = Row & StarEntry & { eventId: string | null };

export type ChatRow = Row & {
  memberId: string;
  externalId: string | null;
  entry: ChatUserEntry | ChatAssistantEntry;
  changedAt: string;
  memo: Memo;
};

/** `isAlong`: it changed with its series, and nobody was told of it in particular. */
export type EventStep = { table: 'events'; before: EventRow; after?: EventRow; isAlong?: boolean };

/** A row before the assistant's change and right after it; no `after` for one that was removed. */
export type Step =
  | EventStep
  | { table: 'purchases'; before: PurchaseRow; after?: PurchaseRow }
  | { table: 'notes'; before: NoteRow; after?: NoteRow }
  | { table: 'memory'; before: MemoryRow; after?: MemoryRow };

/**
 * What the service keeps with a message of the assistant: to carry out its buttons, to undo what it
 * did, and to tell what the member's next words are about.
 */
export type Memo = {
  /** The decided records of a card. While it is open, the card itself has only the others. */
  accepted?: CardRecord[];
  rejected?: CardRecord[];
  /** «Добавить» was pressed: once a question is answered, the remaining records are added, too. */
  adding?: boolean;
  /** Ids of the records that were saved without asking. */
  saved?: string[];
  /** Ids of the records that the member has added from the card. */
  added?: string[];

  /** The incomplete card behind a question, and the record that the answer will complete. */
  card?: CardPayload;
  recordIndex?: number;
  /** The open card that the member wants changed. */
  cardId?: string;
  /** The record needs no confirmation once it is complete. */
  savesAtOnce?: boolean;

  /** What was changed. */
  steps?: Step[];
  /** Ids of the purchases that were added to the list. */
  purchases?: string[];
  /** Purchases whose amount was changed, as they were before. */
  amended?: PurchaseRow[];
  /** Both of these, as they were left. */
  written?: PurchaseRow[];
  /** The purchase that they replaced: «Всё для борща». */
  kit?: PurchaseRow;
  /** Ids of the notes that were written. */
  notes?: string[];
  /** Facts that were saved, and those that they replaced. */
  memory?: { after: MemoryRow; before?: MemoryRow }[];

  /** The message doesn't change the subject: «нет, на среду» is about the one before it. */
  isLost?: boolean;
  /** The question that was answered, for «а у папы?». */
  asked?: string;
  /** Its days couldn't be read, so the next message may name others. */
  isUnread?: boolean;
  /** It was about the shopping list. */
  isAboutList?: boolean;
  /** The title of the record for which a new day was asked. */
  toMove?: string;
  /** The words for the record about which «Когда напомнить?» was asked. */
  toRemind?: string;
  /** An order for which the assistant asked «Что именно?», and the words after the record's name. */
  order?: string;
  to?: string;
  /** The id of the record for which somebody else is needed: «Кто вместо?» */
  toTakeOver?: string;
  /** The title of the card that a «да» has added. */
  decided?: string;
  /** The id of the offer that a «да» has carried out, and whether there were others. */
  edited?: string;
  isOneOfMany?: boolean;
  /** The ids of messages whose changes were taken back, and how that was told. */
  undone?: string[];
  done?: string;

  /** What the member thinks of the message. */
  feedback?: PersonalDataExport['feedback'];
};
