/*
 * Checks what happens when messages arrive before earlier ones are answered. An answer delay makes
 * them overlap; the tests then look at the replies or at the days on which the dentist and the
 * meeting end up. Follow-ups must refer to the latest topic, while a «да» must not accept an offer
 * still unseen.
 */
import { expect, test, vi } from 'vitest';
import { daysPlanned } from '../testing/daysPlanned';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);

/** Sends the messages while Тамиро still thinks about the first. Returns his replies. */
async function sendAtOnce(messages: string[]) {
  // Counting first keeps the demo's older entries out of the result.
  const before = (await demo.anna.history()).length;
  await demo.client.send('POST /_test/habits', { body: { answerDelayMs: 100 } });
  // Each call is awaited, which fixes the order of arrival, and the index keeps the external ids
  // apart.
  for (const [index, text] of messages.entries()) {
    await demo.anna.call('POST /chat/messages', {
      externalId: `app-${index}${'0'.repeat(15)}`,
      text,
    });
  }
  // The history is read again until no user message is still being processed; reading it once
  // could miss late replies.
  await vi.waitFor(async () => {
    const sent = (await demo.anna.history()).filter(({ kind }) => kind === 'user');
    expect(sent.map(({ status }) => status)).not.toContain('PROCESSING');
  });
  const entries = (await demo.anna.history()).slice(before);
  return entries.flatMap((one) => (one.kind === 'assistant' ? JSON.stringify(one.payload) : []));
}

// The numbers are days of March 2025, where Wednesday is the 5th and Friday the 7th; null means no
// longer planned.
test.each([
  ['Собрание отменили', ['Стоматолога отменили', 'верни'], { dentist: 4, meeting: null }],
  [
    'Собрание перенесли на среду',
    ['Стоматолога перенесли на четверг', 'нет, на пятницу'],
    { dentist: 7, meeting: 5 },
  ],
  // «Да» can't be about an answer that Анна hasn't read, nor about an older one.
  ['Отмени собрание', ['Отмени стоматолога', 'да'], { dentist: 4, meeting: 4 }],
])('after «%s», %j are about the dentist, even if sent at once', async (first, then, days) => {
  await demo.anna.ask(first);
  await sendAtOnce(then);
  expect(await daysPlanned(demo.anna)).toEqual(days);
});

// The early «да» changes nothing, but the offer stays open for a second one.
test('«да» that came too early can be repeated', async () => {
  await sendAtOnce(['Отмени стоматолога', 'да']);
  await demo.anna.ask('да');
  expect(await daysPlanned(demo.anna)).toEqual({ dentist: null, meeting: 4 });
});

// 15:00Z is 18:00 in a zone at UTC+3.
test('«в 18» answers a question that has yet to come', async () => {
  await sendAtOnce(['Встреча с классным в пятницу', 'в 18']);
  expect((await demo.anna.history()).at(-1)).toMatchObject({
    payload: { records: [{ title: 'Встреча с классным', startsAt: '2025-03-07T15:00:00.000Z' }] },
  });
});

test.each([
  ['Утренник отменяется', 'ой, верни', 'Вернул как было'],
  ['Купить часы Косте', 'только для меня', 'видно только тебе'],
  ['Отмени стоматолога', 'нет, утренник', '"title":"Утренник"'],
  ['Что завтра?', 'а у Лёвы?', 'Лёва: 4 марта записей нет'],
])('«%s» and «%s» may be sent before any answer', async (first, second, told) => {
  // Index 1 is the reply to the second message, provided that the first got exactly one.
  expect((await sendAtOnce([first, second]))[1]).toContain(told);
});

test('«да» doesn’t accept an offer that nobody has seen yet', async () => {
  const [offer] = await sendAtOnce(['Отмени стоматолога', 'да']);
  expect(offer).toContain('CANCEL');
  expect(offer).not.toContain('resolution');
});
