/*
 * Checks what a participant reads when a record that names him is cancelled, moved, undone or
 * missed. Anna files records and changes them by API calls or by words in the chat. Then newsOf
 * reads Константин's history back as headlines, each with whether the task can still be ticked.
 * The demo's clock stands still unless minutesLater moves it, which matters where the age of a
 * record decides the wording.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);
const EVENTS = '/calendar/families/demo-family/events';
const TOMORROW = '2025-03-04T15:00:00.000Z';

/**
 * The given fields come last, so a case can replace the start or the participants: a null startsAt
 * makes a task without a day.
 */
const file = (record: object): Promise<CalendarEntry> =>
  demo.anna.call(`POST ${EVENTS}`, {
    requestKey: `app-${'a'.repeat(32)}`,
    startsAt: TOMORROW,
    participantIds: ['demo-konstantin'],
    ...record,
  });

/** What Константин reads about the record: the first lines of the messages that list it. */
async function newsOf(title: string) {
  const messages = (await demo.konstantin.history()).flatMap((entry) =>
    entry.kind === 'assistant' && entry.type === 'assistant_message' ? entry.payload.blocks : [],
  );
  // The blocks of all messages form one list here, so a section's headline is the block right
  // before it. Sections that don't list the title yield nothing.
  return messages.flatMap((block, index) => {
    const lines = block.type === 'section' ? block.lines : [];
    const line = lines.find(({ text }) => text === title);
    const head = messages[index - 1];
    return line && head?.type === 'heading' ? [{ news: head.text, canTick: line.checkable }] : [];
  });
}

const ASSIGNED = { news: 'Анна: новое дело для тебя', canTick: true };

/**
 * Counts from MONDAY, not from the last call: four days and then five days end at day five, not at
 * day nine.
 */
const minutesLater = (minutes: number) =>
  demo.client.itIs(new Date(Date.parse(MONDAY) + minutes * 60_000).toISOString());

// An undo after 0.9 minutes still means that the task was never needed; after 1.1 minutes it reads
// as a cancellation. Without a day, or with family news switched off, a plain deletion has the
// milder wording too.
test.each([
  { minutes: 0.9, ways: ['DELETE id?undo=true'], news: 'уже не нужно' },
  { minutes: 1.1, ways: ['DELETE id?undo=true'], news: 'задача отменена' },
  { ways: ['DELETE id'], news: 'задача отменена' },
  { ways: ['POST id/cancel', 'DELETE id'], news: 'задача отменена' },
  { ways: ['DELETE id'], startsAt: null, news: 'уже не нужно' },
  { ways: ['DELETE id'], isTold: false, news: 'уже не нужно' },
  { ways: ['POST id/to-purchase'], news: 'теперь в покупках' },
])('a task for somebody else is taken back, in one message: %o', async (given) => {
  // What is left in `day` is startsAt, and only if the case names it. Otherwise the default of
  // tomorrow holds.
  const { minutes = 0, ways, news, isTold = true, ...day } = given;
  await demo.konstantin.call('PATCH /families/members/self', { notifyFamilyChanges: isTold });
  const { id } = await file({ recordType: 'TASK', title: 'Забрать посылку', ...day });
  expect(await newsOf('Забрать посылку')).toEqual([ASSIGNED]);
  // Moved after the filing, so this is the task's age when Anna takes it back.
  await minutesLater(minutes);
  for (const way of ways) await demo.anna.call(way.replace('id', `${EVENTS}/${id}`), {});
  // Exactly one message is left either way: tellGone removes the assignment if he was told of the
  // cancellation, and otherwise rewrites it with the new headline.
  expect(await newsOf('Забрать посылку')).toEqual([{ news: `Анна: ${news}`, canTick: false }]);
});

// The cases without news are those where he has switched it off, where the record is private, and
// where only a reminder changes.
test.each<[said: string, news: string[], his?: object, hers?: object]>([
  ['Каток отменился', ['запись отменена', 'запись снова в силе']],
  ['Каток перенесли на пятницу', ['запись перенесена', 'запись перенесена']],
  ['Каток перенесли на пятницу', [], { notifyFamilyChanges: false }],
  [
    'Папы на катке не будет',
    ['запись теперь без тебя', 'запись снова с тобой'],
    {},
    { participantIds: ['demo-konstantin', 'demo-leva'] },
  ],
  ['Каток отменился', [], {}, { visibility: 'PRIVATE' }],
  ['Напомни за час до катка', []],
])('whoever was told of «%s» hears that it was taken back: %j', async (said, news, his, hers) => {
  await demo.konstantin.call('PATCH /families/members/self', { notifyFamilyChanges: true, ...his });
  await file({ title: 'Каток', ...hers });
  const { id } = await demo.anna.ask(said);
  await demo.anna.ask('верни как было');
  // The message's own button can't undo it a second time.
  await demo.anna.act(id, { action: 'edit_undo' });
  // These are no tasks, so filing them sends nothing, and the list holds only the change and its
  // undoing. A second undo by the button would show up as an extra headline.
  const told = (await newsOf('Каток')).map((one) => one.news);
  expect(told).toEqual(news.map((one) => `Анна: ${one}`));
});

// Tuesday is the day the event had at first, so even a correction back to it must be told.
test.each([
  ['нет, на субботу', 'сб, 8 мар.'],
  ['нет, на вторник', 'вт, 4 мар.'],
])('after a wrong move and «%s», the others only hear of %s', async (correction, day) => {
  await demo.konstantin.call('PATCH /families/members/self', { notifyFamilyChanges: true });
  await file({ title: 'Каток' });
  await demo.anna.ask('Каток перенесли на пятницу');
  await demo.anna.ask(correction);
  const told = JSON.stringify(await demo.konstantin.history());
  // Relies on the time standing right before the text in a serialised line.
  const days = [...told.matchAll(/"time":"([^"]+)","text":"Каток"/g)].map(([, time]) => time);
  // Two messages, not three: the correction doesn't announce a return to the old day in between.
  expect(days).toEqual(['пт, 7 мар. 18:00', `${day} 18:00`]);
});

test('«верни», said to the news of somebody else’s change, undoes nothing of one’s own', async () => {
  await file({ title: 'Каток' });
  // Gives him something of his own that «верни» could wrongly undo once the news has arrived.
  await demo.konstantin.ask('Купил хлеб');
  await demo.anna.ask('Каток отменился');
  expect((await demo.konstantin.ask('верни')).payload).toHaveProperty(
    'text',
    expect.stringContaining('Не понял'),
  );
});

test('a whole series is cancelled and taken back in one message each', async () => {
  await file({ title: 'Каток', repeat: { weekdays: [2, 4], endsOn: '2025-03-20' } });
  const { id, payload } = await demo.anna.ask('Отмени каток');
  // Narrows the type, and shows the actual reply if the assistant offered no records to choose
  // from.
  if (!('candidates' in payload)) throw new Error(JSON.stringify(payload));
  const eventId = payload.candidates[0]?.eventId;
  await demo.anna.act(id, { action: 'edit_apply', eventId, scope: 'series' });
  await demo.anna.act(id, { action: 'edit_undo' });
  const told = (await newsOf('Каток')).map((one) => one.news);
  expect(told).toEqual(['Анна: запись отменена', 'Анна: запись снова в силе']);
});

test('a task that Тамиро has saved at once can be taken back in the chat, too', async () => {
  const card = await demo.anna.ask('Напомни Косте завтра в 18 забрать посылку');
  expect(await newsOf('Косте забрать посылку')).toEqual([ASSIGNED]);
  await minutesLater(60);
  // An hour later the wording is still the mild one, unlike that of a late undo through the API.
  await demo.anna.act(card.id, { action: 'reject' });
  expect(await newsOf('Косте забрать посылку')).toEqual([
    { news: 'Анна: уже не нужно', canTick: false },
  ]);
});

test('a repeating task that was missed isn’t taken back', async () => {
  const repeat = { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null };
  await file({ recordType: 'TASK', title: 'Вынести мусор', repeat });
  await minutesLater(4 * 24 * 60);
  expect(await newsOf('Вынести мусор')).toEqual([{ ...ASSIGNED, canTick: true }]);
  // By now the missed turn has been closed. The headline stays, as tellGone gets no fate for it,
  // but the line can't be ticked any more.
  await minutesLater(5 * 24 * 60);
  expect(await newsOf('Вынести мусор')).toEqual([{ ...ASSIGNED, canTick: false }]);
});
