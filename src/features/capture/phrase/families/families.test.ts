/*
 * Reads whole lists of phrases as two invented families would type them, and guards the readings
 * against unnoticed change. The text files beside this test are both input and expected result:
 * each phrase is stored with its reading after « | ». Further tests reuse those phrases with other
 * punctuation, blanks or capitals, and combine things with wishes to hide them. All of them go
 * through readPhrase with a fixed member list, author, clock and time zone.
 */
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import type { RecordDraft } from '@/time/recordForm/draft';
import { isAsk } from '../kinds';
import { readPhrase } from '../readPhrase';

const adult = (id: string, ...aliases: string[]) => ({
  id,
  displayName: id,
  aliases,
  role: 'ADULT' as const,
});
const child = (id: string, ...aliases: string[]) => ({
  ...adult(id, ...aliases),
  role: 'CHILD' as const,
});
const timeZone = 'Europe/Moscow';

/**
 * Each key is the name of a file beside this test. The clock is fixed because words such as
 * «завтра» depend on it; changing it, or a member, changes the stored readings. Both moments fall
 * on a Wednesday.
 */
const FAMILIES = {
  'october.txt': {
    members: [
      adult('Ольга', 'мама', 'Оля'),
      adult('Сергей', 'папа', 'Сережа'),
      child('Даша'),
      child('Миша'),
      adult('Галина', 'бабушка'),
    ],
    selfId: 'Ольга',
    now: new Date('2026-10-14T10:20:00+03:00'),
    timeZone,
  },
  'march.txt': {
    members: [
      adult('Анна', 'мама'),
      adult('Константин', 'папа', 'Костя'),
      child('Лёва', 'сын'),
      child('Елизавета', 'Лиза'),
    ],
    selfId: 'Анна',
    now: new Date('2027-03-03T12:00:00+03:00'),
    timeZone,
  },
};

/**
 * Indexed by weekday number with Sunday as 0, so a repeat of [1, 3] is shown as «пн,ср».
 */
const WEEKDAYS = ['вс', 'пн', 'вт', 'ср', 'чт', 'пт', 'сб'];
const two = (value: number) => String(value).padStart(2, '0');

/** «event | Врач | 2026-10-15 10:00 | - | Даша»: kind, title or items, when, repeat, people. */
function shown(draft: RecordDraft | null): string {
  // No draft at all and a draft that isAsk accepts look the same in the files.
  if (!draft || isAsk(draft)) return 'тамиро';
  const { kind, title, items, day, time, durationMin, repeat, participantIds } = draft;
  // Parts that are null or undefined are filtered out below, so a record without a day, time or
  // length gets «-» in this cell.
  const when = [
    day && `${day.year}-${two(day.month)}-${two(day.day)}`,
    time && `${two(time.hour)}:${two(time.minute)}`,
    durationMin && `${durationMin} min`,
  ];
  return [
    kind,
    kind === 'purchase' ? items.join('; ') : title,
    when.filter(Boolean).join(' '),
    [...(repeat ?? [])].sort().map((weekday) => WEEKDAYS[weekday]),
    participantIds,
  ]
    .map((cell) => String(cell) || '-')
    .join(' | ');
}

/**
 * A failure shows every phrase that is read differently now, with both readings. To accept them, or
 * to fill in a new phrase: `npx vitest run src/features/capture/phrase/families -u`.
 */
test.each(Object.entries(FAMILIES))('phrases are read as before: %s', async (file, family) => {
  const path = fileURLToPath(new URL(file, import.meta.url));
  // Blank lines and those starting with # stay as they are. On the others, the phrase ends at the
  // first « | »; the old reading after it is thrown away and a new one is written. A phrase
  // without a reading gets its first one this way.
  const readings = readFileSync(path, 'utf8').replace(/^(?!#)(.+?)(?: \| .*)?$/gm, (_, phrase) =>
    [phrase, shown(readPhrase(phrase, family))].join(' | '),
  );
  // The snapshot is the very file that was read, so it matches only if no reading has changed.
  await expect(readings).toMatchFileSnapshot(path);
});

/**
 * Marks are added only after a letter or a digit: «шарики» becomes «шарики.», while a phrase
 * ending in a question mark stays untouched.
 */
const ending = (marks: string) => (phrase: string) =>
  /[а-яё\d]$/i.test(phrase) ? phrase + marks : phrase;
/**
 * Titles may keep the added marks or capitals, so both are removed before comparing.
 */
const withoutMarks = (text: string) => text.toLowerCase().replace(/[\s.!)🙏-]+$/u, '');

test.each<[name: string, typed: (phrase: string) => string]>([
  ['a full stop', ending('.')],
  ['an exclamation mark', ending('!')],
  ['a smile', ending(')))')],
  ['an emoji', (phrase) => `${phrase} 🙏`],
  ['two blanks', (phrase) => phrase.replace(' ', '  ')],
  ['capitals', (phrase) => phrase.toUpperCase()],
])('phrases are filed just the same with %s', (_, typed) => {
  const changed = Object.entries(FAMILIES).flatMap(([file, family]) => {
    const filed = (phrase: string) => {
      const draft = readPhrase(phrase, family);
      if (!draft || isAsk(draft)) return 'тамиро';
      const { title, items, ...rest } = draft;
      // Everything except the title and items must be identical: kind, day, time, people and the
      // rest. As a string, nested values are compared by content.
      return JSON.stringify([withoutMarks(title), items.map(withoutMarks), rest]);
    };
    const lines = readFileSync(new URL(file, import.meta.url), 'utf8').split('\n');
    return lines
      .filter((line) => line && !line.startsWith('#'))
      .map((line) => line.replace(/ \| .*/, ''))
      .filter((phrase) => filed(typed(phrase)) !== filed(phrase));
  });
  expect(changed).toEqual([]);
});

/**
 * Some of these contain words that are easily confused with a wish, such as «Секрет» as the name
 * of a café, or name a member who also appears in the wishes.
 */
const THINGS = [
  'шарики',
  'купить торт, духи',
  'купить свечи, удочку',
  'купить торт и календарь',
  'завтра в 10, гинеколог',
  'завтра в 12, запись',
  'подарок Мише',
  'поездка к бабушке',
  'в субботу приедет Галина',
  'забрать Мишу в 17',
  'кафе Секрет в субботу в 14',
];
/**
 * «Вадиму» is no member of this family, and the wish must make the record private all the same.
 */
const TO_HIDE = [
  'никому',
  'тсс',
  'это секрет',
  'только для меня',
  'только мне, остальным не показывай',
  'никому не говори',
  'папе не говори',
  'не говори папе',
  'Сереже пока не показывай',
  'Вадиму не говори',
  'втайне от папы',
  'чтобы папа не узнал',
  'папа не в курсе',
  'папе пока не сказала',
  'прячем от папы',
];
/**
 * The wish comes after the thing in six of these and before it in two. With 11 things and 15
 * wishes, that makes 1320 phrases.
 */
const JOINED: ((thing: string, wish: string) => string)[] = [
  (thing, wish) => `${thing}, ${wish}`,
  (thing, wish) => `${thing} ${wish}`,
  (thing, wish) => `${thing}. ${wish}!`,
  (thing, wish) => `${thing} - ${wish}`,
  (thing, wish) => `${thing} (${wish})`,
  (thing, wish) => `${thing}\n${wish}`,
  (thing, wish) => `${wish}: ${thing}`,
  (thing, wish) => `${wish} ${thing}`,
];

test('a wish to hide something makes it private, loses none of its words and is no purchase', () => {
  const family = FAMILIES['october.txt'];
  const filed = (phrase: string) => {
    // A phrase that gives no draft has an undefined onlyMine, so it counts as wrong below.
    const { title = '', items = [], onlyMine } = readPhrase(phrase, family) ?? {};
    return { onlyMine, count: items.length, words: wordsOf(items.join(' ') || title) };
  };
  const wrong = THINGS.flatMap((thing) => {
    const alone = filed(thing);
    const phrases = TO_HIDE.flatMap((wish) => JOINED.map((join) => join(thing, wish)));
    return phrases.filter((phrase) => {
      const { onlyMine, count, words } = filed(phrase);
      const isWhole = alone.words.every((word) => words.includes(word));
      // More items than the thing has alone means that the wish was taken for something to buy.
      // Fewer are accepted, as long as no word is lost.
      return !onlyMine || !isWhole || count > alone.count;
    });
  });
  // Comparing with an empty list makes a failure print the phrases themselves.
  expect(wrong).toEqual([]);
});
