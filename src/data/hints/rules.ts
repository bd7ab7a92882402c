import type { NewsItem } from '@/contracts/hints';

export const TIP_SNOOZE_MS = 259_200_000;

/** In the order in which they are offered. */
const TIPS = ['voice', 'telegram', 'family'] as const;
export type Tip = (typeof TIPS)[number];

/** What a member has tried, put off and read on this phone. */
export type HintsRecord = {
  voiceUsed: boolean;
  /** A tip isn't offered before this time, in epoch milliseconds. */
  snoozedUntil: Partial<Record<Tip, number>>;
  newsSeen: string[];
  /** Whether the member followed the news item or closed it. */
  newsAnswers: Record<string, boolean>;
  carouselLearned: boolean;
  /** When a child last asked for a prize, in epoch milliseconds. */
  prizeAskedAt: number | null;
};

export const EMPTY_HINTS: HintsRecord = {
  voiceUsed: false,
  snoozedUntil: {},
  newsSeen: [],
  newsAnswers: {},
  carouselLearned: false,
  prizeAskedAt: null,
};

/** Reads a stored record field by field: a damaged one keeps what can be read of it. */
export function parseHints(text: string | null): HintsRecord {
  const stored = fieldsOf(parseJson(text));
  const { newsSeen, prizeAskedAt } = stored;
  return {
    voiceUsed: stored.voiceUsed === true,
    snoozedUntil: pickEntries(
      stored.snoozedUntil,
      (value): value is number => Number.isFinite(value),
      (key) => TIPS.some((tip) => tip === key),
    ),
    newsSeen: Array.isArray(newsSeen) ? newsSeen.filter((id) => typeof id === 'string') : [],
    newsAnswers: pickEntries(stored.newsAnswers, (value) => typeof value === 'boolean'),
    carouselLearned: stored.carouselLearned === true,
    prizeAskedAt: typeof prizeAskedAt === 'number' ? prizeAskedAt : null,
  };
}

const pickEntries = <Value>(
  stored: unknown,
  isValue: (value: unknown) => value is Value,
  isKey: (key: string) => boolean = () => true,
): Record<string, Value> =>
  Object.fromEntries(
    Object.entries(fieldsOf(stored)).filter(
      (entry): entry is [string, Value] => isKey(entry[0]) && isValue(entry[1]),
    ),
  );

function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return null;
  }
}

const fieldsOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? { ...value } : {};

type Context = {
  /** From the service: the member may have used it on another phone. */
  voiceUsed: boolean;
  telegramBound: boolean;
  adult: boolean;
  familySize: number;
  now: number;
};

/** The first tip that may still be new to this member. */
export function pickTip(
  record: HintsRecord,
  { voiceUsed, telegramBound, adult, familySize, now }: Context,
): Tip | null {
  const isNews: Record<Tip, boolean> = {
    voice: !record.voiceUsed && !voiceUsed,
    telegram: !telegramBound,
    family: adult && familySize <= 1,
  };
  return TIPS.find((tip) => isNews[tip] && (record.snoozedUntil[tip] ?? 0) <= now) ?? null;
}

export const snoozeTip = (record: HintsRecord, tip: Tip, now: number): HintsRecord => ({
  ...record,
  snoozedUntil: { ...record.snoozedUntil, [tip]: now + TIP_SNOOZE_MS },
});

/** `opened`: the member followed it. The record of news seen before doesn't change. */
export const markNewsSeen = (record: HintsRecord, newsId: string, opened: boolean): HintsRecord =>
  record.newsSeen.includes(newsId)
    ? record
    : {
        ...record,
        newsSeen: [...record.newsSeen, newsId],
        newsAnswers: { ...record.newsAnswers, [newsId]: opened },
      };

export const unreadNews = (news: readonly NewsItem[], seenIds: readonly string[]) =>
  news.find(({ id }) => !seenIds.includes(id)) ?? null;

/** News that were read on this phone, but that the service still offers as unread. */
export const newsToSync = (
  news: readonly Pick<NewsItem, 'id'>[],
  { newsSeen, newsAnswers }: Pick<HintsRecord, 'newsSeen' | 'newsAnswers'>,
) =>
  news
    .filter(({ id }) => newsSeen.includes(id))
    .map(({ id }) => ({ id, opened: newsAnswers[id] ?? null }));
