/*
 * Checks the texts for the offline banner and for queued messages against a fixed moment and time
 * zone, so that the results don't depend on the computer's clock or zone.
 */
import type { OutboxItem } from '@/data/offline/outbox';
import { offlineBannerText, outboxCaption, waitingCount } from './offlineWording';

const moscow = 'Europe/Moscow';
/**
 * Noon in Moscow, which is three hours ahead of UTC. Hence 06:05Z reads 09:05, and 21:30Z on the
 * first of April is already 00:30 on the second, the same day as `now`, so no date is shown.
 */
const now = new Date('2026-04-02T09:00:00Z');
const offline = (freshAt: string | null) => ({
  reach: 'offline' as const,
  freshAt: freshAt && Date.parse(freshAt) ? Date.parse(freshAt) : null,
});

test.each([
  [null, 0, 'Нет связи'],
  [null, 2, 'Нет связи · к отправке: 2'],
  ['2026-04-02T06:05:00Z', 0, 'Нет связи · данные на 09:05'],
  // Still the first of April in UTC, but not at home.
  ['2026-04-01T21:30:00Z', 0, 'Нет связи · данные на 00:30'],
  ['2026-04-01T06:05:00Z', 1, 'Нет связи · данные на ср, 1 апр., 09:05 · к отправке: 1'],
])('the banner for data of %s and %i waiting messages: %s', (freshAt, waiting, text) => {
  expect(offlineBannerText(offline(freshAt), waiting, now, moscow)).toBe(text);
});

test('with a connection there is no banner, even if messages wait', () => {
  expect(offlineBannerText({ reach: 'online', freshAt: 0 }, 3, now, moscow)).toBeNull();
});

test('only messages that are sent automatically count as waiting', () => {
  const states = ['waiting', 'sending', 'sent', 'failed', 'confirm'] as const;
  expect(waitingCount(states.map((state) => ({ state }) as OutboxItem))).toBe(2);
});

test.each([
  ['confirm', undefined, 'написано ср, 1 апр. — даты посчитаю от сегодня'],
  ['failed', 'Слишком длинно', 'не отправлено · Слишком длинно'],
  ['failed', undefined, 'не отправлено · попробуй ещё раз'],
  ['sent', undefined, undefined],
] as const)('the caption of a message in the state %s (%s): %s', (state, error, text) => {
  const createdAt = Date.parse('2026-04-01T06:05:00Z');
  // `sent` has no caption at all, which is why the result is read with `?.`.
  expect(outboxCaption({ state, createdAt, error }, moscow)?.text).toBe(text);
});
