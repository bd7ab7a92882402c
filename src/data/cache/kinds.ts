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
  MEMBER_REQUESTS_KEY,
  REWARDS_KEY,
} from './keys';

type Row = {
  /** The tabs that show it: it is fresh whenever somebody turns to one of them. */
  tabs: readonly ('today' | 'calendar' | 'lists' | 'family')[];
  /**
   * What happens to it besides its own changes: an event or a task is edited, a task is ticked, a
   * purchase is bought, the assistant acts, the family's memory is corrected.
   */
  changedBy: readonly ('record' | 'tick' | 'purchase' | 'assistant' | 'memory')[];
  /** In what shape the phone keeps it for a start without a connection. */
  offline: 'list' | 'pages' | 'whole' | null;
};

/**
 * Everything that the app knows of the family. What is new here is refreshed, kept and forgotten
 * like the rest.
 */
const KINDS = {
  [CALENDAR_EVENTS_KEY]: {
    tabs: ['today', 'calendar'],
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'list',
  },
  [CALENDAR_ENTRY_KEY]: {
    tabs: ['calendar'],
    changedBy: ['record', 'tick', 'purchase', 'assistant'],
    offline: 'whole',
  },
  [DEEDS_TASKS_KEY]: {
    tabs: ['today', 'lists'],
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'list',
  },
  [DEEDS_PURCHASES_KEY]: {
    tabs: ['today', 'lists'],
    // A record may have purchases of its own; they go with it.
    changedBy: ['record', 'purchase', 'assistant'],
    offline: 'list',
  },
  [DEEDS_NOTES_KEY]: { tabs: ['lists'], changedBy: ['assistant'], offline: 'list' },
  [FAMILY_MEMORY_KEY]: { tabs: ['family'], changedBy: ['memory', 'assistant'], offline: 'list' },
  [REWARDS_KEY]: {
    tabs: ['today', 'family'],
    changedBy: ['record', 'tick', 'assistant'],
    offline: null,
  },
  [APP_REMINDERS_KEY]: {
    tabs: ['today'],
    changedBy: ['record', 'tick', 'assistant'],
    offline: 'whole',
  },
  // It tells what the assistant has remembered, and offers to take it back.
  [CHAT_HISTORY_KEY]: { tabs: [], changedBy: ['memory'], offline: 'pages' },
  [HINTS_KEY]: { tabs: ['today'], changedBy: [], offline: 'whole' },
  [CHILD_JOINS_KEY]: { tabs: ['today', 'family'], changedBy: [], offline: null },
  [MEMBER_REQUESTS_KEY]: { tabs: ['today', 'family'], changedBy: [], offline: null },
  [CONSENT_KEY]: { tabs: [], changedBy: [], offline: null },
} satisfies Record<string, Row>;

export type Kind = keyof typeof KINDS;

const rows = Object.entries<Row>(KINDS) as [Kind, Row][];
const kindsWith = (fits: (row: Row) => boolean) =>
  rows.filter(([, row]) => fits(row)).map(([kind]) => kind);

export const ALL_KINDS = kindsWith(() => true);
export const KINDS_KEPT_OFFLINE = kindsWith(({ offline }) => offline !== null);

export const kindsOnTab = (tab: string) =>
  kindsWith(({ tabs }) => tabs.some((name) => name === tab));

/** What is out of date after such a change. */
export const kindsChangedBy = (change: Row['changedBy'][number]) =>
  kindsWith(({ changedBy }) => changedBy.includes(change));

export const offlineShapeOf = (kind: unknown): Row['offline'] =>
  rows.find(([name]) => name === kind)?.[1].offline ?? null;
