import {
  APP_REMINDERS_KEY,
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  CHAT_HISTORY_KEY,
  CHILD_JOINS_KEY,
  CONSENT_KEY,
  DEEDS_NOTES_KEY,
  DEEDS_PURCHASES_KEY,
  DEEDS_TASKS_KEY,
  FAMILY_MEMORY_KEY,
  HINTS_KEY,
  ME_KEY,
  MEMBER_REQUESTS_KEY,
  REWARDS_KEY,
} from './keys';

type Pace = {
  /** How old it may grow on the screen, in seconds. */
  attended: number;
  /** The same while nobody touches the phone. */
  alone: number;
  /** The same while the screen waits for somebody to come in. */
  awaited?: number;
};

/** What comes at a moment of its own, or from a child's phone while a parent looks on. */
const SOON: Pace = { attended: 15, alone: 60 };
const LIST: Pace = { attended: 60, alone: 60 };
/** What waits for an answer, or can wait until somebody looks. */
const QUESTION: Pace = { attended: 60, alone: 300 };

type Row = {
  /** Where the key doesn't name both the family and the member. Data is saved under it: it stays. */
  keyNames?: 'member' | 'nobody';
  /**
   * What happens to it besides its own changes: an event or a task is edited, a task is ticked, a
   * purchase is bought, the assistant acts, the family's memory is corrected.
   */
  changedBy: readonly ('record' | 'tick' | 'purchase' | 'assistant' | 'memory')[];
  /** How much of it the phone keeps for a start without a connection: of pages, the newest. */
  offline: 'whole' | 'pages' | null;
  pace: Pace | null;
  /** In a family with children, who tick tasks and spend stars on their own phones. */
  paceWithKids?: Pace;
};

/**
 * Everything that the app knows of the family. What is new here is refreshed, kept and forgotten
 * like the rest.
 */
const KINDS = {
  // The member and the family. Who joins or opens a letter does so on another phone, and is waited
  // for on this one. A start without a connection has them beside its lists.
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
  [DEEDS_TASKS_KEY]: {
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'whole',
    pace: LIST,
    paceWithKids: SOON,
  },
  // A record may have purchases of its own; they go with it.
  [DEEDS_PURCHASES_KEY]: {
    changedBy: ['record', 'purchase', 'assistant'],
    offline: 'whole',
    pace: LIST,
  },
  [DEEDS_NOTES_KEY]: { changedBy: ['assistant'], offline: 'whole', pace: LIST },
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
  // It tells what the assistant has remembered, and offers to take it back.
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

/** What is out of date after such a change. */
export const kindsChangedBy = (change: Row['changedBy'][number]) =>
  kindsWith(({ changedBy }) => changedBy.includes(change));

const rowOf = (kind: unknown) => rows.find(([name]) => name === kind)?.[1];

export type Owner = { familyId: string; memberId: string };

type OwnKind = {
  [K in Kind]: (typeof KINDS)[K] extends { keyNames: 'member' } ? K : never;
}[Kind];

/**
 * The key of every query, or the beginning of several: the kind, then whose it is, since one member
 * never reads what another has fetched, then what else was asked for.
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

/** How many seconds old it may grow on the screen. */
export function maxAgeOf(kind: unknown, { hasKids, isAlone, isAwaiting }: Now): number {
  const row = rowOf(kind);
  const pace = (hasKids && row?.paceWithKids) || row?.pace;
  if (!pace) return Number.POSITIVE_INFINITY;
  if (isAlone) return pace.alone;
  return (isAwaiting && pace.awaited) || pace.attended;
}
