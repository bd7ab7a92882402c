/*
 * Checks the wording that is made from a draft: the day and time labels, the repeat chip and the
 * sentence for screen readers. A table row names only the fields it changes, so the rest stays an
 * event on Wednesday, 5 March 2025, at 10:00. The current day is passed in as a fixed date, which
 * keeps the results independent of the clock.
 */
import type { RecordDraft } from '@/time/recordForm/draft';
import { sampleDraft } from './sampleDraft';
import { repeatChip, spokenTicket, ticketWhen } from './ticketTexts';

/**
 * A Thursday two days before 1 March, so that «Послезавтра» is tested across the end of a month.
 */
const today = { year: 2025, month: 2, day: 27 };
const march = (day: number) => ({ year: 2025, month: 3, day });

// Three days of 1440 minutes from 1 March cover the 1st, 2nd and 3rd, hence «до 3 мар». 26
// February 2026 is less than twelve months ahead and still shows its year.
test.each<[Partial<RecordDraft>, object | null]>([
  [{ day: today }, { day: 'Сегодня', time: '10:00', date: '27 февраля', until: null }],
  [
    { day: march(1), time: null },
    { day: 'Послезавтра', time: null, date: '1 марта', until: 'весь день' },
  ],
  [
    { day: march(1), time: null, durationMin: 3 * 1440 },
    { day: 'Послезавтра', time: null, date: '1 марта', until: 'до 3 мар' },
  ],
  [
    { kind: 'task', day: march(2), time: null },
    { day: 'Воскресенье', time: null, date: '2 марта', until: null },
  ],
  [
    { day: today, durationMin: 90 },
    { day: 'Сегодня', time: '10:00', date: '27 февраля', until: 'до 11:30' },
  ],
  [
    { day: { year: 2024, month: 3, day: 5 } },
    { day: 'Вторник', time: '10:00', date: '5 мар 2024', until: null },
  ],
  [
    { day: { year: 2026, month: 2, day: 26 } },
    { day: 'Четверг', time: '10:00', date: '26 фев 2026', until: null },
  ],
  [
    { day: { year: 2045, month: 9, day: 28 } },
    { day: 'Четверг', time: '10:00', date: '28 сен 2045', until: null },
  ],
  [{ day: null }, null],
  [{ kind: 'purchase' }, null],
])('day and time of %j', (fields, labels) => {
  expect(ticketWhen(sampleDraft(fields), today)).toEqual(labels);
});

// The end counts from the first matching weekday, not from the draft's day: for Monday and Friday
// that is 7 March, and one month later is 7 April. An end on 6 March comes before the first
// Friday, so the default of three months applies and gives 7 June.
test.each<[Partial<RecordDraft>, string | null]>([
  [{ repeat: [3] }, 'каждую неделю · до 5 июн'],
  [{ repeat: [1, 5], repeatMonths: 1 }, 'по пн, пт · до 7 апр'],
  [{ repeat: [5], repeatUntil: march(20) }, 'по пт · до 20 мар'],
  [{ repeat: [5], repeatUntil: march(6) }, 'по пт · до 7 июн'],
  [
    { kind: 'task', day: null, repeat: [4], reward: { stars: 1, needsCheck: true } },
    'каждую неделю',
  ],
  [{ kind: 'task', repeat: [4], reward: { stars: null, needsCheck: true } }, null],
  [{ kind: 'purchase', repeat: [4] }, null],
])('the repeat chip of %j', (fields, chip) => {
  expect(repeatChip(sampleDraft(fields), today)).toBe(chip);
});

// A near day is spoken without its date, while 5 March needs both weekday and date.
test.each<[Partial<RecordDraft>, string]>([
  [{ day: today, participantIds: ['leva'] }, 'Событие, сегодня, 10:00, Лёва'],
  [{ day: march(5), time: null }, 'Событие, среда, 5 марта'],
  [{ day: today, durationMin: 90 }, 'Событие, сегодня, 10:00, до 11:30'],
  [{ kind: 'task', day: null, time: null }, 'Задача'],
  [{ kind: 'purchase', items: ['молоко', 'хлеб'] }, 'Покупка, молоко, хлеб'],
  [{ kind: 'question' }, 'Вопрос для Тамиро'],
])('the screen reader text of %j', (fields, words) => {
  const members = new Map([['leva', { displayName: 'Лёва' }]]);
  expect(spokenTicket(sampleDraft(fields), today, members)).toBe(words);
});
