export type ChatSuggestion = {
  label: string;
  text: string;
  /** Whether a tap sends the text. Otherwise it goes into the input, for the member to complete. */
  send: boolean;
};

export const CHAT_SUGGESTIONS: readonly ChatSuggestion[] = [
  { label: 'Что завтра?', text: 'Что завтра?', send: true },
  { label: 'Что на выходных?', text: 'Что на выходных?', send: true },
  { label: 'Свободно в субботу?', text: 'Что свободно в субботу?', send: true },
  { label: 'Напомнить', text: 'Напомни ', send: false },
  { label: 'Добавить покупку', text: 'Купить ', send: false },
];

export type DemoChip = {
  kind: 'when' | 'who' | 'remind' | 'repeat' | 'buy' | 'note';
  label: string;
};

export type WelcomeDemo = { phrase: string; result: string; chips: readonly DemoChip[] };

/** Fixed texts that are never parsed, so that they fit any day and any family. */
export const WELCOME_DEMOS: readonly [WelcomeDemo, ...WelcomeDemo[]] = [
  {
    phrase: 'В пятницу в 9 утренник у Аси, напомни накануне',
    result: 'Событие',
    chips: [
      { kind: 'when', label: 'Пт, 9:00' },
      { kind: 'who', label: 'Ася' },
      { kind: 'remind', label: 'Накануне' },
    ],
  },
  {
    phrase: 'Каждую субботу в 11 бассейн у Льва',
    result: 'Серия',
    chips: [
      { kind: 'repeat', label: 'По субботам' },
      { kind: 'when', label: '11:00' },
      { kind: 'who', label: 'Лев' },
    ],
  },
  {
    phrase: 'Купить молоко, хлеб и яблоки',
    result: 'Покупки',
    chips: [
      { kind: 'buy', label: 'Молоко' },
      { kind: 'buy', label: 'Хлеб' },
      { kind: 'buy', label: 'Яблоки' },
    ],
  },
  {
    phrase: 'Код домофона у бабушки — 7314',
    result: 'Заметка',
    chips: [{ kind: 'note', label: 'Код домофона · 7314' }],
  },
];
