/*
 * Checks messages that hold more than one wish. The first table compares the short form of every
 * reply, including cases where two clauses make up a single wish. The second sends follow-ups and
 * looks at where the dentist and the meeting end up, which shows which of the open offers a short
 * answer was taken to mean.
 */
import { expect, test } from 'vitest';
import { daysPlanned } from '../testing/daysPlanned';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);

/** All that Тамиро says to a message, in a few words. */
async function answersTo(said: string) {
  // The extra one skips the user's own message, which precedes the replies.
  const before = (await demo.anna.history()).length;
  await demo.anna.ask(said);
  return (await demo.anna.history()).slice(before + 1).map(({ ...entry }) => {
    if (!('payload' in entry)) throw new Error(entry.kind);
    const { payload } = entry;
    // Titles may sit in candidates, records or items, depending on the payload. With none of them,
    // the label ends in a space, as in 'chat_reply '.
    const rows = ('candidates' in payload && payload.candidates) || [];
    const records = 'records' in payload ? payload.records : [];
    const items = ('items' in payload && payload.items) || [];
    const what = [...rows, ...records, ...items].map(({ title }) => title).join(', ');
    // The operation is preferred to the entry type, so an offer reads as CANCEL or RESCHEDULE.
    return 'operation' in payload ? `${payload.operation} ${what}` : `${entry.type} ${what}`;
  });
}

// Replies are expected in a set order, not in that of the wishes: «Сметана» comes before the
// cancellation whichever was said first.
test.each([
  ['Отмени стоматолога. Купи сметану', ['notice Сметана', 'CANCEL Стоматолог']],
  ['Купи сметану и отмени стоматолога', ['notice Сметана', 'CANCEL Стоматолог']],
  [
    'Стоматолога отменили, собрание перенесли на четверг',
    ['CANCEL Стоматолог', 'RESCHEDULE Родительское собрание'],
  ],
  ['Купила хлеб, отмени стоматолога', ['COMPLETE Хлеб', 'CANCEL Стоматолог']],
  ['Хлеб не надо, возьми сметану', ['CANCEL Хлеб', 'notice Сметана']],
  ['Отмени стоматолога завтра и бассейн в четверг', ['CANCEL Стоматолог', 'CANCEL Бассейн']],
  ['Отмени стоматолога. Завтра в 12 парикмахер', ['CANCEL Стоматолог', 'card Парикмахер']],
  ['Папа не сможет пойти на собрание. Купи сметану', ['notice Сметана', 'chat_reply ']],
  [
    'Перенеси стоматолога на четверг и напомни за час',
    ['REMINDER Стоматолог', 'RESCHEDULE Стоматолог'],
  ],
  // There is no ballet.
  ['Отмени балет и купи сметану', ['notice Балет', 'notice Сметана']],
  [
    'Отмени стоматолога и перенеси балет на пятницу',
    ['notice Балет на пятницу', 'CANCEL Стоматолог'],
  ],
  // These are one wish each.
  ['Тренер заболел, бассейна сегодня не будет', ['CANCEL Бассейн']],
  ['Собрания не будет, перенесли на четверг', ['RESCHEDULE Родительское собрание']],
  ['Допиши к утреннику: взять корону, купить колготки', ['UPDATE Утренник']],
])('«%s» is answered with %j', async (said, answers) => {
  expect(await answersTo(said)).toEqual(answers);
});

/**
 * Orders leave both plans as they are until they are confirmed; reports take effect at once. So
 * after TWO_REPORTS a correction to Friday is enough, while after TWO_ORDERS it still takes a
 * «да».
 */
const TWO_ORDERS = 'Собрание перенеси на четверг и отмени стоматолога';
const TWO_REPORTS = 'Собрание перенесли на четверг, стоматолога отменили';

// «Да» accepts both offers, but a verb only the one it fits: «перенеси» moves the meeting to the
// 6th and leaves the dentist on the 4th. «Добавь» takes the hairdresser's card and leaves the
// cancellation open.
test.each([
  [[TWO_ORDERS, 'да'], { dentist: null, meeting: 6 }],
  [[TWO_ORDERS, 'перенеси'], { dentist: 4, meeting: 6 }],
  [[TWO_ORDERS, 'отменяй'], { dentist: null, meeting: 4 }],
  [[TWO_ORDERS, 'нет, на пятницу', 'да'], { dentist: null, meeting: 7 }],
  [[TWO_REPORTS, 'нет, на пятницу'], { dentist: null, meeting: 7 }],
  [['Стоматолога перенесли на четверг, напомни за час', 'верни'], { dentist: 4, meeting: 4 }],
  // Either may be meant, so he asks.
  [['Отмени собрание и отмени стоматолога', 'нет, на пятницу'], { dentist: 4, meeting: 4 }],
  [['Отмени стоматолога. Завтра в 12 парикмахер', 'добавь'], { dentist: 4, meeting: 4 }],
])('after %j, the dentist and the meeting are on %j', async (said, days) => {
  // Each message is awaited before the next, so every follow-up meets replies that are already
  // there.
  for (const one of said) await demo.anna.ask(one);
  expect(await daysPlanned(demo.anna)).toEqual(days);
});
