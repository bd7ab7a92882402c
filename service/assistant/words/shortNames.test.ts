/*
 * Checks that members can be called by a relative's word, a short name or a full name, in
 * questions, new records and answers to the assistant. Before each test two members join by the
 * family code, and one gets a task of her own. The tests then talk as her or as Anna, because whom
 * a bare word means depends on who says it.
 */
import { beforeEach, expect, test } from 'vitest';
import { DEMO_FAMILY_CODE } from '../../demo/demoFamily';
import { type Conversation, conversationOf } from '../../testing/conversation';
import { demoOn, MONDAY } from '../../testing/demoOn';

// Two grandmothers live here: the family writes «бабушка Нина» and «бабушка Оля».

const demo = demoOn(MONDAY);
let nina: Conversation;
/**
 * Each joined member gets a conversation on their own token, so a test can speak as that person.
 */
async function join(displayName: string, alias: string) {
  const body = { code: DEMO_FAMILY_CODE, displayName, aliases: [alias], consentGranted: true };
  const { token } = (await demo.client.send('POST /auth/join', { body })).body;
  return conversationOf(demo.client, token);
}
beforeEach(async () => {
  nina = await join('Нина Петровна', 'бабушка Нина');
  await join('Ольга Викторовна', 'бабушка Оля');
  // The only participant is Nina, so a question about her finds the task, while the same question
  // about Olga has to come back empty.
  await nina.call('POST /calendar/families/demo-family/events', {
    requestKey: `app-${'0'.repeat(32)}`,
    recordType: 'TASK',
    title: 'Забрать посылку',
    startsAt: '2025-03-04T15:00:00.000Z',
    participantIds: [(await nina.call('GET /auth/me')).member.id],
  });
});

test.each([
  ['Бабушка Нина заберёт Лизу завтра в 5', ['Елизавета', 'Нина Петровна']],
  ['Бабушке Оле к врачу завтра в 5', ['Ольга Викторовна']],
])('«%s» is recorded for %j', async (text, people) => {
  const card = await demo.anna.ask(text);
  expect(card).toMatchObject({ type: 'card', payload: { records: [{ participants: people }] } });
});

test.each([
  ['Что завтра у бабушки Нины?', 'Забрать посылку'],
  ['Что завтра у бабушки Оли?', 'Ольга Викторовна: 4 марта записей нет.'],
  ['Муж завтра свободен?', 'Родительское собрание'],
  ['Запомни: у бабушки Оли аллергия на мёд', '"about":"Ольга Викторовна"'],
])('«%s» is about the one who is meant', async (text, told) => {
  expect(JSON.stringify(await demo.anna.ask(text))).toContain(told);
});

test.each(['Бабушка Оля', 'Ольга Викторовна', 'Бабушка', 'Оля заберёт'])(
  '«Кто вместо?» is answered by «%s»',
  async (name) => {
    // The refusal comes first because the bare name in the next message only makes sense as an
    // answer to it. From Nina «Бабушка» is enough to mean Olga, while Anna is asked which one.
    await nina.ask('Я не смогу забрать посылку');
    const names = ['Ольга Викторовна'];
    expect(await nina.ask(name)).toMatchObject({
      payload: { changes: { participantNames: names }, resolution: { outcome: 'applied' } },
    });
  },
);

test('a name that two others share is asked about', async () => {
  await demo.anna.ask('Папа не сможет оплатить кружок');
  expect(await demo.anna.ask('Бабушка')).toMatchObject({
    payload: { text: 'Кто именно: Нина Петровна или Ольга Викторовна?' },
  });
  // The offer survives the question in between: the fuller name completes it without repeating the
  // request.
  expect(await demo.anna.ask('Бабушка Оля')).toMatchObject({
    payload: { changes: { participantNames: ['Ольга Викторовна'] } },
  });
});

// The mother already goes by «Анна», so the aunt keeps only «тётя» as her single word, and «Тётя
// Анна» is shortened to «Тётя».
test('an aunt with the mother’s name is another person', async () => {
  await join('Петровна', 'тётя Анна');
  for (const [who, people] of [
    ['Анна', ['Анна', 'Елизавета']],
    ['Тётя Анна', ['Елизавета', 'Петровна']],
  ]) {
    const { payload } = await demo.anna.ask(`${who} заберёт Лизу завтра в 5`);
    expect(payload).toMatchObject({ records: [{ participants: people }] });
  }
});
