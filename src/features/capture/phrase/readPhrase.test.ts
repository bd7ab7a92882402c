/*
 * Checks what a typed Russian phrase turns into: its kind, title, day, time, weekdays, goods and
 * people. Tables of phrases run through readPhrase against one fixed family and one fixed moment,
 * since days and hours are worked out from «now». Separate cases change the writer, the members or
 * the time zone, and the last one limits the processor time spent on very long text.
 */
import { shortTimeLabel } from '@/time/recordForm/wallTime';
import { readPhrase } from './readPhrase';

/**
 * The order matters: expected lists of ids follow it, not the order of the words. There is no
 * selfId in the shared context, so the writer joins nobody's event unless a test adds one.
 */
const members = [
  { id: 'anna', displayName: 'Анна', aliases: ['мама'], role: 'ADULT' as const },
  { id: 'lev', displayName: 'Лев', aliases: [], role: 'CHILD' as const },
  { id: 'asya', displayName: 'Ася', aliases: [], role: 'CHILD' as const },
];
// Wednesday, 5 March 2025, noon.
const home = { now: new Date('2025-03-05T09:00:00Z'), timeZone: 'Europe/Moscow', members };

/** «event · Врач · 6.3 · 10:00 · 24»: kind, title, day, time, weekdays. */
function shown(phrase: string, where = home) {
  const draft = readPhrase(phrase, where);
  if (!draft) return null;
  const { kind, title, day, time, repeat } = draft;
  // Empty parts drop out, so a bare «напомни» with its empty title is just «task». Weekdays count
  // from Sunday as 0: «06» is the weekend and «135» is Monday, Wednesday and Friday.
  return [
    kind,
    title,
    day && `${day.day}.${day.month}`,
    time && shortTimeLabel(time),
    repeat?.join(''),
  ]
    .filter(Boolean)
    .join(' · ');
}

test.each([
  ['  ', undefined],
  ['Что купить на ужин', 'question'],
  ['Купить молоко?', 'question'],
  ['какао с собой', 'task'],
  ['Тренировка отменяется', 'edit'],
  ['удалиться из чата', 'task'],
  ['купить', 'purchase'],
  ['купировать щенка', 'task'],
  ['в пятницу сходить в театр', 'task'],
  ['завтра Льву мыть посуду', 'task'],
  ['завтра Льву и Асе убрать игрушки', 'task'],
  ['завтра с мамой гулять', 'event'],
  ['гости в субботу в 18', 'event'],
  ['завтра скорость чтения', 'event'],
  ['напомни завтра про пирог', 'task'],
  ['по будням в 8 отвезти детей в школу', 'event'],
  ['по будням в 8 отвезти Асю в школу', 'event'],
  ['по будням в 8 Асе делать зарядку', 'task'],
  ['по будням в 8 отвезти маму на работу', 'event'],
])('«%s» is %s', (phrase, kind) => {
  // A blank phrase gives null, hence undefined here. Words that merely begin like a command or a
  // question, such as «купировать» or «какао», must stay tasks. A weekly errand becomes an event
  // unless a child is the one doing it: «отвезти Асю» is an event, «Асе делать зарядку» a task.
  expect(readPhrase(phrase, home)?.kind).toBe(kind);
});

test.each([
  ['купить', []],
  ['Купить молоко, хлеб и яйца.', ['Молоко', 'Хлеб', 'Яйца']],
  ['нужно докупить яйца; сыр!', ['Яйца', 'Сыр']],
  ['купи молоко 3,2% и хлеб', ['Молоко 3,2%', 'Хлеб']],
  ['купи яйца 10,киви,2 лимона, и ёлку', ['Яйца 10', 'Киви', '2 лимона', 'Ёлку']],
])('%s', (phrase, items) => {
  // A purchase keeps the whole phrase as its title, because its reading sets only the kind and the
  // items. The comma in «3,2%» belongs to a number, while the one in «10,киви» separates goods.
  expect(readPhrase(phrase, home)).toMatchObject({ title: phrase, items });
});

test.each([
  ['позвонить маме.', 'task · Позвонить маме.'],
  ['напомни', 'task'],
  ['Напомни мне завтра в 9 позвонить маме', 'task · Позвонить маме · 6.3 · 9:00'],
  ['напомни, что завтра собрание', 'task · Собрание · 6.3'],
  ['поздравить Асю с днём рождения в субботу', 'task · Поздравить Асю с днём рождения · 8.3'],
  ['дать 2.5 мл сиропа', 'task · Дать 2.5 мл сиропа'],

  ['Завтра 10 врач', 'event · Врач · 6.3 · 10:00'],
  ['пт 18:30, кино', 'event · Кино · 7.3 · 18:30'],
  ['завтра в 10, врач', 'event · Врач · 6.3 · 10:00'],
  ['завтра вечером в 7 кино', 'event · Кино · 6.3 · 19:00'],
  ['в пятницу в 9.05 врач', 'event · Врач · 7.3 · 9:05'],
  ['день рождения в субботу 15 марта в 12', 'event · День рождения в субботу · 15.3 · 12:00'],
  ['собрание в среду 5 числа', 'event · Собрание в среду · 5.3'],
  ['завтра 3 раза полить цветы', 'task · 3 раза полить цветы · 6.3'],
  ['завтра 50 рублей в школу в 8', 'event · 50 рублей в школу · 6.3 · 8:00'],

  ['завтрак завтра в 9 с бабушкой', 'event · Завтрак с бабушкой · 6.3 · 9:00'],
  ['Завтра, врач в 10', 'event · Врач · 6.3 · 10:00'],
  ['врач, завтра, в 10, кабинет 5', 'event · Врач, кабинет 5 · 6.3 · 10:00'],
  ['До 12 марта оплатить сад', 'task · Оплатить сад · 12.3'],
  ['витамин С завтра', 'event · Витамин С · 6.3'],
  ['витамин с в 20', 'event · Витамин с · 5.3 · 20:00'],
  ['в пятницу испечь торт к субботе', 'task · Испечь торт к субботе · 7.3'],
  ['İzmir 🎂 ЗАВТРА в 10 вылет', 'event · İzmir 🎂 вылет · 6.3 · 10:00'],

  ['по выходным в 10 бассейн', 'event · Бассейн · 8.3 · 10:00 · 06'],
  ['по будням школа', 'event · Школа · 5.3 · 12345'],
  ['ежедневно в 8 зарядка', 'event · Зарядка · 6.3 · 8:00 · 0123456'],
  ['сегодня по будням в 8 зарядка', 'event · Зарядка · 6.3 · 8:00 · 12345'],
  ['по средам в 18 бассейн', 'event · Бассейн · 5.3 · 18:00 · 3'],
  ['по средам в 9 бассейн', 'event · Бассейн · 12.3 · 9:00 · 3'],
  ['по средам бассейн', 'event · Бассейн · 5.3 · 3'],
  ['бассейн по средам на следующей неделе', 'event · Бассейн на следующей неделе · 12.3 · 3'],
  ['по пятницам, понедельникам и средам бассейн', 'event · Бассейн · 5.3 · 135'],
  ['каждый вторник и четверг в 17 футбол', 'event · Футбол · 6.3 · 17:00 · 24'],
  ['каждую субботу и каждое воскресенье дача', 'event · Дача · 8.3 · 06'],
  ['по средам в 18 бассейн до 31 мая', 'event · Бассейн до 31 мая · 5.3 · 18:00 · 3'],
  ['по пятницам до полудня отчёт', 'event · Отчёт · 7.3 · 12:00 · 5'],
  ['с субботы по средам бассейн', 'event · Бассейн · 12.3 · 3'],
  ['с четверга по субботу лагерь', 'event · Лагерь · 6.3'],
  ['завтра собрание по субботнику', 'event · Собрание по субботнику · 6.3'],
  ['завтра собрание по средней группе', 'event · Собрание по средней группе · 6.3'],
])('%s', (phrase, draft) => {
  // At noon on Wednesday, «по средам в 18» still starts today, 5.3, but «в 9» has passed and moves
  // to 12.3. A date outranks a weekday, which then stays in the title. «İ» grows to two code units
  // in lower case, so positions found in a lowercased copy don't fit the typed text.
  expect(shown(phrase)).toBe(draft);
});

test.each([
  ['в пятницу забрать Льва', []],
  ['завтра в 10 врач с Асей и Львом', ['lev', 'asya']],
  ['в пятницу Асе сделать уроки', ['asya']],
  ['напомни мне завтра в 9 позвонить маме', []],
])('«%s» is for %j', (phrase, ids) => {
  // A task lists only those who do it, so «забрать Льва» is for nobody, while «Асе сделать» is for
  // Ася. An event lists everybody named.
  expect(readPhrase(phrase, home)?.participantIds).toEqual(ids);
});

test('whoever takes a child somewhere every week is there, too', () => {
  // The errand repeats and no child does it, so it is an event, and withWriter adds selfId after
  // those named. That is why Anna comes last here, though she is first in the family. The lesson
  // below isn't an errand and leaves her out.
  const weekly = readPhrase('каждый вторник отвезти Льва на футбол', { ...home, selfId: 'anna' });
  expect(weekly).toMatchObject({ kind: 'event', participantIds: ['lev', 'anna'] });
  const lesson = readPhrase('каждый вторник футбол у Льва', { ...home, selfId: 'anna' });
  expect(lesson?.participantIds).toEqual(['lev']);
});

test('no day is a person', () => {
  const members = [{ id: 'marta', displayName: 'Марта', aliases: [], role: 'CHILD' as const }];
  // «Марта» is also the genitive of March. Names are looked for in what is left after the date is
  // taken out, so only «у Марты» finds her.
  const peopleOf = (phrase: string) => readPhrase(phrase, { ...home, members })?.participantIds;
  expect(peopleOf('15 марта в 10 врач')).toEqual([]);
  expect(peopleOf('15 марта в 10 врач у Марты')).toEqual(['marta']);
});

test('people are found by name or alias, and listed in the family’s order', () => {
  // Мама is spoken last and found by her alias, yet comes first as in members.
  expect(readPhrase('когда у Аси и Льва кино с мамой?', home)?.participantIds).toEqual([
    'anna',
    'lev',
    'asya',
  ]);
});

test('a time that the clocks skip counts as not said', () => {
  // On 30 March 2025 Berlin's clocks jump from 2:00 to 3:00, so tomorrow has no 2:30. The day is
  // dropped along with the time, and the whole phrase becomes the title of an undated task.
  const berlin = { ...home, now: new Date('2025-03-29T12:00:00Z'), timeZone: 'Europe/Berlin' };
  expect(shown('завтра в 2:30 поезд', berlin)).toBe('task · Завтра в 2:30 поезд');
});

test.each([' ', '-', '.', '1', 'по средам, ', 'завтра 1 ', 'не в ', 'до ', '👨‍👩‍👧'])(
  'a pasted page of «%s» is read without a stall',
  (piece) => {
    // About 60,000 code units whatever the piece: repeat drops the fraction, so the 11 characters
    // of «по средам, » come 5454 times.
    const page = piece.repeat(60_000 / piece.length);
    const start = process.cpuUsage();
    // The openings lead with a day, a purchase and a weekly reminder, so that different patterns
    // meet the long page. All three share one limit: cpuUsage counts microseconds, and divided by
    // 1000 they must stay below 1000 milliseconds.
    for (const opening of ['завтра', 'купить', 'напомни по средам']) {
      readPhrase(`${opening} а${page}б вечером, в 7`, home);
    }
    // A pattern that starts over at every character takes seconds. Counted is the processor's time,
    // which a busy machine doesn't stretch.
    expect(process.cpuUsage(start).user / 1000).toBeLessThan(1000);
  },
);
