/*
 * Checks that two messages posted back to back are read by what their sender had seen by then.
 * Answers are held back, the texts are posted in turn, and the replies are taken from the history
 * by position, so index 1 is read as the answer to the second message.
 */
import { demoOn, MONDAY } from '../../testing/demoOn';

const demo = demoOn(MONDAY);

/** Sends the messages before the first of them is answered. Returns Тамиро's replies. */
async function sendAtOnce(...texts: string[]) {
  // Without the delay, the first answer could arrive before the second message is sent, and the
  // overlap would not occur.
  await demo.client.send('POST /_test/habits', { body: { answerDelayMs: 100 } });
  const before = (await demo.anna.history()).length;
  for (const [at, text] of texts.entries()) {
    await demo.anna.call('POST /chat/messages', { externalId: `app-${at}`.padEnd(20, '0'), text });
  }
  // The length check fails until each message has its reply, which makes waitFor try again.
  return vi.waitFor(async () => {
    const entries = (await demo.anna.history()).slice(before);
    const replies = entries.filter(({ kind }) => kind === 'assistant');
    expect(replies).toHaveLength(texts.length);
    return replies.map((reply) => JSON.stringify(reply.kind === 'assistant' && reply.payload));
  });
}

test.each([
  ['Утренник отменяется', 'ой, верни', 'Вернул как было'],
  ['Купить часы Косте', 'только для меня', 'видно только тебе'],
  ['Отмени стоматолога', 'нет, утренник', '"title":"Утренник"'],
  ['Что завтра?', 'а у Лёвы?', 'Лёва: 4 марта записей нет'],
])('«%s» and «%s» may be sent before any answer', async (first, second, told) => {
  expect((await sendAtOnce(first, second))[1]).toContain(told);
});

test('«да» doesn’t accept an offer that nobody has seen yet', async () => {
  const [offer] = await sendAtOnce('Отмени стоматолога', 'да');
  expect(offer).toContain('CANCEL');
  expect(offer).not.toContain('resolution');
});
