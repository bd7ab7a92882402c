import type { CalendarEntry, EventRepeat, EventSource } from '@/contracts/calendar';
import type { ChatAssistantEntry, ChatUserEntry } from '@/contracts/chat/entries';
import type { ReminderPayload } from '@/contracts/chat/reminder';
import type { Note, Purchase } from '@/contracts/lists';
import type { FamilyMember } from '@/contracts/members';
import type { MemoryItem } from '@/contracts/memory';
import type { ReminderValue } from '@/contracts/reminders';
import type { Prize, PrizeRequest, StarEntry } from '@/contracts/rewards';

// What the service remembers. Most rows are the record as the app reads it, with a few
// fields of the service's own; the reply's format leaves those out.

export type Row = { id: string; familyId: string };

export type FamilyRow = Row & {
  name: string;
  timezone: string;
  createdAt: string;
  deletion: { initiatorMemberId: string; cancelAt: string } | null;
  /** Of the registration that founded it. */
  requestKey: string | null;
  rewardsStarted: boolean;
};

export type Consent = { policyVersion: string; grantedAt: string; byGuardian: boolean };

export type MemberRow = Row & {
  profile: FamilyMember;
  email: string | null;
  passwordHash: string | null;
  joinedAt: string;
  /** Of somebody who was a child here before. */
  adultSince?: string;
  consent: Consent | null;
  linkedAt: string | null;
  goalPrizeId: string | null;
  /** Ids of the news and the joined notices that need not be shown again. */
  seenHints: string[];
  invitedById: string | null;
  /** The family's code with which they joined. */
  inviteCode?: string;
  inviteExhausted: boolean;
};

/** The id is the hash of the token: the file alone signs nobody in. */
export type SessionRow = Row & {
  memberId: string;
  createdAt: string;
  endedByPassword: boolean;
  /** The member is gone, and their phone is yet to say so. */
  endedByRemoval?: boolean;
};

/**
 * The id is the code itself. `memberId`: who invites, or whom the code lets in or links. A code of
 * the kind 'child' is a member's own; grown-ups who can't sign in alone get one, too.
 */
export type CodeRow = Row & {
  kind: 'family' | 'child' | 'telegram';
  memberId: string;
  /** Who gave a member their own code, and may have kept it. */
  issuedById?: string;
  expiresAt: string;
  uses: number;
};

/** Nothing is posted: letters lie here with their code and link for whoever tries the app. */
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
  /** Known to the phone that asks, and to nobody else. */
  requestKey?: string;
  inviteCode?: string;
  displayName: string;
  /** The child of the family who was called so when the adults were asked. */
  childId?: string;
  /** Given by somebody who had said by mistake that they are a child. */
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
    /** Reminders due before this moment were due for an earlier start: they stay silent. */
    remindFrom: string;
    /** The reminders as they were meant, while the start is too near for some of them. */
    wishedReminders?: ReminderValue[];
    /** The child who reported the task done. */
    checkRequestedById: string | null;
    /** A repeating task comes back as a new record; the done one it follows. */
    followsId: string | null;
    /** The day of its series that an edited lesson stands for, wherever it has been moved. */
    plannedDay?: string;
  };

/** The rule of a repeating record. Its id is the `seriesId` of the occurrences. */
export type SeriesRow = Row & { repeat: EventRepeat };

export type ReminderRow = Row & {
  memberId: string;
  payload: ReminderPayload;
  status: 'PENDING' | 'SHOWN' | 'DONE';
  /** What it was made from, so that it is made once. */
  cause: string;
  createdAt: string;
  sendAt: string;
};

export type PurchaseRow = Row & Omit<Purchase, 'forRecord'> & { eventId: string | null };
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
  /** What the service needs to carry out or undo the entry's actions. */
  memo: Record<string, unknown>;
};
