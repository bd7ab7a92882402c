export const DAILY = 'И так\nкаждый день';
export const HELPER = 'Тамиро возьмёт\nвсё на себя';
export const YEAR = 'Весь год семьи\nв одном месте';

/** What Тамиро does with each word, by story number. */
export const STORIES = [
  'Разложит\nпо дням',
  'Напомнит тому,\nкому нужно',
  'Общий список\nдля всех',
  'Дети тоже\nв деле',
] as const;

export const inOneLine = (caption: string) => caption.replace('\n', ' ');
