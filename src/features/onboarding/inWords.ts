import { DAILY, HELPER, inOneLine, STORIES, YEAR } from './captions';

/** What each story's word turns into. */
const ROWS = [
  'В 18:00 забрать Асю с танцев',
  'Лев, возьми форму, через час футбол',
  'Купить молоко',
  'Лев убрал комнату и получил три звезды',
];

const stories = STORIES.map(inOneLine);

/** The film as a screen reader says it. */
export const IN_WORDS = {
  heap: `Собрание в пятницу, молоко, форма на футбол, кто заберёт Асю. ${inOneLine(DAILY)}`,
  wait: `${inOneLine(HELPER)}. Нажми на него четыре раза`,
  stories: stories.map((caption, story) => `${caption}. ${ROWS[story]}`),
  year: inOneLine(YEAR),
  /** Everything at once, for people who have reduced motion. */
  still: [YEAR, HELPER, ...STORIES].map(inOneLine).join('. '),
};
