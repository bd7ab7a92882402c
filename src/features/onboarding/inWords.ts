import { DAILY, HELPER, inOneLine, STORIES, YEAR } from './captions';

/** What becomes of each story's word. */
const ROWS = [
  'В 18:00 забрать Асю с танцев',
  'Лев, возьми форму, через час футбол',
  'Купить молоко',
  'Лев убрал комнату и получил три звезды',
];

const stories = STORIES.map(inOneLine);

/** What there is to see, in words. */
export const IN_WORDS = {
  heap: `Собрание в пятницу, молоко, форма на футбол, кто заберёт Асю. ${inOneLine(DAILY)}`,
  wait: `${inOneLine(HELPER)}. Нажми на него четыре раза`,
  stories: stories.map((caption, story) => `${caption}. ${ROWS[story]}`),
  year: inOneLine(YEAR),
  /** All at once, for whoever wants no motion. */
  still: [YEAR, HELPER, ...STORIES].map(inOneLine).join('. '),
};
