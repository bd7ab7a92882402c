import {
  APP_REMINDERS_KEY,
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  CHAT_HISTORY_KEY,
  CHILD_JOINS_KEY,
  CONSENT_KEY,
  FAMILY_MEMORY_KEY,
  HINTS_KEY,
  ME_KEY,
  MEMBER_REQUESTS_KEY,
  NOTES_KEY,
  PURCHASES_KEY,
  REWARDS_KEY,
  TASKS_KEY,
} from './keys';

type Pace = {
  /** Data on the screen is refetched when it is older than this, in seconds. */
  attended: number;
  /** The same while nobody touches the phone. */
  alone: number;
  /** The same while the screen waits for somebody to join. */
  awaited?: number;
};

/** Data that may change at any moment, on a child's phone or on that of somebody in the same shop. */
const SOON: Pace = { attended: 15, alone: 60 };
const LIST: Pace = { attended: 60, alone: 60 };
/** Questions to the member, which can wait while nobody uses the phone. */
const QUESTION: Pace = { attended: 60, alone: 300 };

type Row = {
  /** Only for keys without family or member. Don't change it: data is persisted under them. */
  keyNames?: 'member' | 'nobody';
  /**
   * Which changes make this data stale, besides its own: an event or a task is edited, a task is
   * ticked, a purchase is changed, the assistant acts, the family's memory is corrected.
   */
  changedBy: readonly ('record' | 'tick' | 'purchase' | 'assistant' | 'memory')[];
  /** What is persisted for an offline start. Of `pages` it is only the newest. */
  offline: 'whole' | 'pages' | null;
  pace: Pace | null;
  /** For families with children, who tick tasks and spend stars on their own phones. */
  paceWithKids?: Pace;
};

/**
 * All kinds of family data. A kind that is added here is refetched, persisted and removed like
 * the others.
 */
const KINDS = {
  // The member and the family. `awaited` is for people who join, or confirm their e-mail address,
  // on another device. Persisted separately, as `me` of the snapshot.
  [ME_KEY]: {
    keyNames: 'nobody',
    changedBy: ['assistant'],
    offline: null,
    pace: { ...SOON, awaited: 5 },
  },
  [CALENDAR_EVENTS_KEY]: {
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'whole',
    pace: LIST,
  },
  [CALENDAR_ENTRY_KEY]: {
    changedBy: ['record', 'tick', 'purchase', 'assistant'],
    offline: 'whole',
    pace: LIST,
  },
  [TASKS_KEY]: {
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'whole',
    pace: LIST,
    paceWithKids: SOON,
  },
  // A record may have purchases of its own, which are deleted, hidden and shown with it.
  [PURCHASES_KEY]: {
    changedBy: ['record', 'purchase', 'assistant'],
    offline: 'whole',
    pace: SOON,
  },
  [NOTES_KEY]: { changedBy: ['assistant'], offline: 'whole', pace: LIST },
  [FAMILY_MEMORY_KEY]: { changedBy: ['memory', 'assistant'], offline: 'whole', pace: LIST },
  [REWARDS_KEY]: {
    changedBy: ['record', 'tick', 'assistant'],
    offline: null,
    pace: LIST,
    paceWithKids: SOON,
  },
  [APP_REMINDERS_KEY]: {
    keyNames: 'member',
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'whole',
    pace: SOON,
  },
  // The chat shows what the assistant has remembered, with a button that undoes it.
  [CHAT_HISTORY_KEY]: {
    keyNames: 'member',
    changedBy: ['memory'],
    offline: 'pages',
    pace: SOON,
  },
  [HINTS_KEY]: { keyNames: 'member', changedBy: [], offline: 'whole', pace: QUESTION },
  [CHILD_JOINS_KEY]: { changedBy: [], offline: null, pace: { ...QUESTION, awaited: 5 } },
  [MEMBER_REQUESTS_KEY]: { changedBy: [], offline: null, pace: QUESTION },
  [CONSENT_KEY]: { changedBy: [], offline: null, pace: null },
} satisfies Record<string, Row>;

export type Kind = keyof typeof KINDS;

const rows = Object.entries<Row>(KINDS) as [Kind, Row][];
const kindsWith = (fits: (row: Row) => boolean) =>
  rows.filter(([, row]) => fits(row)).map(([kind]) => kind);

export const ALL_KINDS = kindsWith(() => true);
export const KINDS_KEPT_OFFLINE = kindsWith(({ offline }) => offline !== null);

/** The kinds of data that are stale after such a change. */
export const kindsChangedBy = (change: Row['changedBy'][number]) =>
  kindsWith(({ changedBy }) => changedBy.includes(change));

const rowOf = (kind: unknown) => rows.find(([name]) => name === kind)?.[1];

export type Owner = { familyId: string; memberId: string };

type OwnKind = {
  [K in Kind]: (typeof KINDS)[K] extends { keyNames: 'member' } ? K : never;
}[Kind];

/**
 * Builds a query key, or the prefix of several: the kind, then its owner (members never share
 * cached data), then any other parameters.
 */
export function queryKeyOf(kind: OwnKind, owner: Pick<Owner, 'memberId'>): string[];
export function queryKeyOf(kind: Kind, owner: Owner, ...asked: readonly string[]): string[];
export function queryKeyOf(kind: Kind, owner: Partial<Owner>, ...asked: readonly string[]) {
  const { familyId = '', memberId = '' } = owner;
  const names = { both: [familyId, memberId], member: [memberId], nobody: [] };
  return [kind, ...names[rowOf(kind)?.keyNames ?? 'both'], ...asked];
}

export const chatHistoryKey = (memberId: string) => queryKeyOf(CHAT_HISTORY_KEY, { memberId });

export const offlineShapeOf = (kind: unknown) => rowOf(kind)?.offline ?? null;

type Now = { hasKids: boolean; isAlone: boolean; isAwaiting: boolean };

/** The age in seconds at which data on the screen is refetched. */
export function maxAgeOf(kind: unknown, { hasKids, isAlone, isAwaiting }: Now): number {
  const row = rowOf(kind);
  const pace = (hasKids && row?.paceWithKids) || row?.pace;
  if (!pace) return Number.POSITIVE_INFINITY;
  if (isAlone) return pace.alone;
  return (isAwaiting && pace.awaited) || pace.attended;
}
