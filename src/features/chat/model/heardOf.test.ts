/*
 * Checks the exact words that screen readers get for the entry types, from the payload through the
 * shared wording and view helpers to the joined sentences. The cases share one record and one
 * fixed moment, so relative days such as «завтра» stay stable.
 */
import { expect, test } from 'vitest';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { heardOf } from './heardOf';
import { answered } from './sampleEntries';

/**
 * Noon on 4 March in Moscow, which makes the record's 15:30 UTC «завтра, 18:30».
 */
const now = Date.parse('2026-03-04T09:00:00Z');
const timezone = 'Europe/Moscow';
const doctor = {
  recordType: 'EVENT',
  title: 'Врач',
  startsAt: '2026-03-05T15:30:00Z',
  hasExplicitTime: true,
  participants: ['Лев'],
};
const edit = { operation: 'RESCHEDULE', candidates: [doctor], hasExplicitTime: true, timezone };
const bought = [{ title: 'Кефир', details: '1 л' }, { title: 'Хлеб' }];
/**
 * 66 syllables and 65 spaces make 197 characters, so the limit of 200 falls inside the next word.
 * That word has to go as a whole.
 */
const LONG = Array(66).fill('Ля').join(' ');
const digest = [
  { type: 'heading', text: 'Сегодня у вас' },
  { type: 'section', title: 'Дела', lines: [{ time: '8:00', text: 'Уроки' }, { text: 'Уборка' }] },
  { type: 'text', text: 'Если сделано — отметь:' },
];

// Two records with the same participant name him once. The digest's last text ends in a colon and
// gets no full stop.
test.each<[ChatAssistantEntry['type'], object, string]>([
  ['card', { records: [doctor, doctor] }, 'Врач, Событие, завтра, 18:30, и ещё 1, Лев. Добавить?'],
  [
    'card',
    { records: [{ ...doctor, autoConfirmed: true }] },
    'Врач, Событие, завтра, 18:30, уже записал, Лев.',
  ],
  [
    'edit_offer',
    { ...edit, newStartsAt: '2026-03-05T16:00:00Z' },
    'Перенести запись? Врач, чт, 5 марта, 18:30 на 19:00.',
  ],
  [
    'edit_offer',
    { ...edit, operation: 'UPDATE', changes: { location: 'Садовая, 3' } },
    'Изменить запись? Врач, чт, 5 марта, 18:30. место — Садовая, 3.',
  ],
  ['answer', { kind: 'LIST', events: [doctor] }, 'Нашёл 1 запись. Чт, 5 марта: 18:30 Врач.'],
  [
    'notice',
    { reason: 'purchase_stored', items: bought },
    'Добавил в список покупок: Кефир 1 л, Хлеб.',
  ],
  [
    'assistant_message',
    { blocks: digest },
    'Сегодня у вас. Дела: 8:00 Уроки, Уборка. Если сделано — отметь:',
  ],
  ['chat_reply', { text: `${LONG} конец, а не начало` }, `${LONG}…`],
])('the screen reader text of %s %#: %o', (type, payload, words) => {
  // A payload's own `timezone` would override the default, as it comes later.
  const entry = answered('id', type, { payload: { timezone, ...payload } });
  expect(heardOf(entry as ChatAssistantEntry, now, timezone)).toBe(words);
});
