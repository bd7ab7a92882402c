import { normalizePhrase } from './words';

/** In the usual order of Russian grammar. The endings below follow it. */
const CASES = [
  'nominative',
  'genitive',
  'dative',
  'accusative',
  'instrumental',
  'prepositional',
] as const;
export type NameCase = (typeof CASES)[number];

/** What replaces a name's last vowel or sign in each case. */
const ENDINGS: [names: RegExp, endings: string[]][] = [
  [/а$/, ['а', 'ы и', 'е', 'у', 'ой ою ей ею', 'е']],
  [/ия$/, ['я', 'и', 'и е', 'ю', 'ей ею', 'и е']],
  [/я$/, ['я', 'и', 'е', 'ю', 'ей ею', 'е']],
  [/й$/, ['й', 'я', 'ю', 'я', 'ем', 'и е']],
  [/ь$/, ['ь', 'я и', 'ю и', 'я ь', 'ем ью', 'е и']],
  [/о$/, ['о', 'ы', 'е', 'у', 'ой', 'е']],
];
const AFTER_CONSONANT = ['', 'а', 'у', 'а', 'ом ем', 'е'];
/** Лев is also called «Лёва», so his forms follow that name: «Лёву» isn't his dative. */
const OF_LEV = [' а', 'ы', 'е', 'у', 'ой ом', 'е'];

const CONSONANT_END = /[бвгджзклмнпрстфхцчшщ]$/;
const FLEETING_VOWEL = /[ео](?=[а-я]$)/;
// Only before «в» and «к» does a dropped «е» leave a soft sign (Лев, Льва). Otherwise «Ольга» would
// be a form of «Олег».
const SOFTENING_VOWEL = /е(?=[вк]$)/;

const SHORTEST_STEM = 2;

/** The forms of a name, and the cases that each form can be. */
type NameForms = ReadonlyMap<string, readonly NameCase[]>;

// Cached, because the same few names are looked up on every keystroke.
const known = new Map<string, NameForms>();

export function formsOf(name: string): NameForms {
  let forms = known.get(name);
  if (!forms) {
    forms = declined(normalizePhrase(name.trim()));
    known.set(name, forms);
  }
  return forms;
}

/** Ася: «асю», «асей». Игорь: «игорем». Павел: «павла». */
function declined(name: string): NameForms {
  const forms = new Map<string, NameCase[]>();
  for (const [stem, endings] of stemsOf(name)) {
    if (stem.length < SHORTEST_STEM) continue;
    for (const [at, nameCase] of CASES.entries()) {
      for (const ending of endings[at]?.split(' ') ?? []) {
        forms.set(stem + ending, [...(forms.get(stem + ending) ?? []), nameCase]);
      }
    }
  }
  // «Нелли» and «Max» are the same in every case.
  return forms.size > 0 ? forms : new Map([[name, CASES]]);
}

function stemsOf(name: string): [stem: string, endings: string[]][] {
  if (!CONSONANT_END.test(name)) {
    const [, endings] = ENDINGS.find(([names]) => names.test(name)) ?? [];
    return endings ? [[name.slice(0, -1), endings]] : [];
  }
  const shorter = [name.replace(FLEETING_VOWEL, ''), name.replace(SOFTENING_VOWEL, 'ь')];
  return [
    [name, name === 'лев' ? OF_LEV : AFTER_CONSONANT],
    ...shorter.flatMap((stem): [string, string[]][] =>
      stem === name ? [] : [[stem, AFTER_CONSONANT]],
    ),
  ];
}

/** How somebody is called out to: «мам», «Серёж», «Кость». */
export function addressOf(name: string): string | null {
  const norm = normalizePhrase(name.trim());
  if (/[бвгджзклмнпрстфхцчшщ]а$/.test(norm)) return norm.slice(0, -1);
  return /[бвгджзклмнпрстфхцчшщ]я$/.test(norm) ? `${norm.slice(0, -1)}ь` : null;
}
