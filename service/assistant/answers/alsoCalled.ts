/*
 * Widens a record's title with other words for the same thing, so that a search by those words can
 * find it.
 */
import { DOCTOR } from '@/contracts/rules/phrase/language/appointments';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/language/words';

/**
 * The patterns are tested on the normalized title, so they are written in its form. The names are
 * plain words to search by, in several forms where needed.
 */
const ALSO_CALLED: [title: RegExp, names: string][] = [
  [wholeWords(`${DOCTOR}[ауе]?`), 'врач доктор'],
  [wholeWords('стоматолог[ау]?'), 'зубной'],
  [wholeWords('др'), 'день рождения'],
  [wholeWords('(?:хореографи|балет)[а-я]*'), 'танцы'],
  [
    wholeWords('(?:футбол|хоккей|теннис|бассейн|плавание|гимнастика|каратэ?|дзюдо|самбо)'),
    'тренировка',
  ],
  [wholeWords('забрать|встретить'), 'забирать заберет'],
  [wholeWords('отвезти|отвести'), 'отвозить везет ведет'],
];

/** A title with what else people call it: «когда врач?» finds «Педиатр». */
export function withOtherNames(title: string): string {
  // Several rows may fit: «отвезти в бассейн» gains «тренировка» and then «отвозить везет ведет».
  // If none fits, the title comes back unchanged.
  const fitting = ALSO_CALLED.filter(([words]) => words.test(normalizePhrase(title)));
  return [title, ...fitting.map(([, names]) => names)].join(' ');
}
