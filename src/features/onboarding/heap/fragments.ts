type Entry = {
  text: string;
  /** Where the word's centre starts to fall. */
  x: number;
  size: number;
  /** Clock time at which the word starts to fall. */
  born: number;
  /** The story that the word tells when taken. Most words have none and only fill the heap. */
  story?: number;
};

const ENTRIES: readonly Entry[] = [
  { text: 'подарок учительнице', x: 170, size: 28, born: 0.1 },
  { text: 'собрание в пятницу', x: 210, size: 34, born: 0.3 },
  { text: 'сменка', x: 320, size: 24, born: 0.45 },
  { text: 'оплатить кружок', x: 110, size: 32, born: 0.6 },
  { text: 'день рождения бабушки', x: 200, size: 24, born: 0.75 },
  { text: 'хлеб', x: 40, size: 28, born: 0.9 },
  { text: 'поделка к понедельнику', x: 190, size: 26, born: 1.05 },
  { text: 'батарейки', x: 300, size: 22, born: 1.2 },
  { text: 'чат класса', x: 90, size: 22, born: 1.35 },
  { text: 'купить подарок', x: 260, size: 28, born: 1.5 },
  { text: 'молоко', x: 60, size: 30, born: 1.65, story: 2 },
  { text: 'убрать комнату', x: 250, size: 30, born: 1.8, story: 3 },
  { text: 'форма на футбол', x: 120, size: 32, born: 1.95, story: 1 },
  { text: 'кто заберёт Асю', x: 230, size: 36, born: 2.1, story: 0 },
];

/** What a family has to remember, as boxes that push each other. Later ones lie on top. */
export const FRAGMENTS = ENTRIES.map((entry) => ({
  ...entry,
  width: entry.text.length * entry.size * 0.64 + 18,
  height: entry.size * 1.12,
}));
export type Word = (typeof FRAGMENTS)[number];

// Plain number arrays for the worklets, which read them on every frame.
export const BORN = FRAGMENTS.map(({ born }) => born);
export const STORIES = FRAGMENTS.map(({ story }) => story ?? -1);
export const WIDTHS = FRAGMENTS.map(({ width }) => width);
export const HEIGHTS = FRAGMENTS.map(({ height }) => height);
