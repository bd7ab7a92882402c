/** What the first words of a phrase ask for. */
type Wish = 'purchase' | 'reminder' | 'record';

export type Opening = { wish: Wish | null; said: string };

const OPENINGS: [wish: Wish, words: RegExp][] = [
  // «надо купить творог», «в магазин: сыр»
  [
    'purchase',
    new RegExp(
      '^(?:(?:надо|нужно|необходимо|прошу)\\s+)?(?:купить|купи|купите|куплю|докупить|докупи|приобрести)(?:\\s*[:,]\\s*|\\s+|$)|' +
        '^(?:(?:список|перечень)\\s+)?(?:в магазин|для магазина|покупок|покупки|к (?:покупке|приобретению))\\s*:\\s*',
    ),
  ],
  // «напомни мне, что завтра собрание»
  [
    'reminder',
    /^(?:напомн(?:и|ите|ить)|напомина(?:й|йте|ть)|(?:(?:поставь|создай)\s+)?напоминание)(?:\s+мне(?!\s+и\s))?(?:\s*,\s*|\s+|$)(?:что(?:бы)?\s+)?/,
  ],
  // «запиши меня на маникюр завтра в 10»
  [
    'record',
    /^(?:запиши|добавь|создай|запланируй)(?:те)?(?:\s+(?:событие|задачу|меня(?:\s+на)?)(?![а-я]))?[\s:]+/,
  ],
];

/** How a normalised phrase begins. */
export function openingOf(norm: string): Opening {
  for (const [wish, words] of OPENINGS) {
    const said = words.exec(norm)?.[0];
    if (said) return { wish, said };
  }
  return { wish: null, said: '' };
}
