/*
 * Checks the short description of a card at a fixed moment when two time zones already have
 * different dates. The table overrides a base record field by field. The expected text is split at
 * « · » into the list of details, so one string both names the case and holds its result.
 */
import type { CardPayload } from '@/contracts/chat/cards';
import { cardInShort } from './cardInShort';

// 23:30 on 5 March in Moscow, and already the 6th in Vladivostok.
const now = '2025-03-05T20:30:00Z';

/**
 * 21:30 UTC is 00:30 on the 6th in Moscow and 07:30 on the 6th in Vladivostok, so the same start
 * reads «завтра» or «сегодня» depending on the phone.
 */
const doctor = {
  recordType: 'EVENT',
  title: 'Врач',
  startsAt: '2025-03-05T21:30:00Z',
  hasExplicitTime: true,
};
const filed = { autoConfirmed: true };
/** The 6th in Moscow. */
const TOMORROW = { startsAt: '2025-03-05T21:00:00Z', hasExplicitTime: false };

test.each<[string, object[], string?]>([
  ['Событие · завтра, 00:30 · и ещё 2', [{}, filed, {}]],
  ['Событие · сегодня, 07:30', [{}], 'Asia/Vladivostok'],
  ['Событие · завтра, 00:30 · уже записал', [filed, filed]],
  ['Событие · пт, 4 апр.', [{ startsAt: '2025-04-04T09:00:00Z', hasExplicitTime: false }]],
  ['Событие · ср, 4 мар. 2026', [{ startsAt: '2026-03-04T09:00:00Z', hasExplicitTime: false }]],
  ['Событие · вс, 5 янв. 2025, 12:00', [{ startsAt: '2025-01-05T09:00:00Z' }]],
  ['Событие · сегодня', [TOMORROW], 'Asia/Vladivostok'],
  ['Задача · без срока', [{ recordType: 'TASK', startsAt: null }]],
  ['Заметка', [{ recordType: 'NOTE', startsAt: null }]],
])('short description of a card: %s', (details, records, here = 'Europe/Moscow') => {
  const card = {
    timezone: 'Europe/Moscow',
    records: records.map((fields) => ({ ...doctor, ...fields })),
  };
  expect(cardInShort(card as CardPayload, now, here)).toEqual({
    title: 'Врач',
    details: details.split(' · '),
  });
});
