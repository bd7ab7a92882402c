import { anyOf, wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, saying, whenIn } from '../words/heard';
import { saidBefore } from '../words/saidBefore';
import { daysAsked } from './daysAsked';
import { dayPartIn } from './plans';

const ASKS_ALSO = /^(?:а|и)(?: еще)? (?=[^,.!]+$)/;

/** «Что завтра у Лизы?» → «а у папы?», «а в среду?»: the last question, about others or other days. */
export function askedAgain(service: Service, heard: Heard): Heard {
  const last = saidBefore(service, heard).at(-1)?.memo.asked as string | undefined;
  const change = heard.norm
    .replace(ASKS_ALSO, '')
    .replace(/(следующ(?:ей|ую))(?=\?*$)/, '$1 неделе');
  if (!last || !ASKS_ALSO.test(heard.norm)) return heard;
  const changed = saying(change, heard);
  const isPart = dayPartIn(change) && !whenIn(change, changed)?.hasDate;
  const days = isPart ? null : daysAsked(changed);
  const people = peopleIn(changed);
  if (!days && !isPart && people.length === 0) return heard;

  let kept = last.replace(/\?+$/, '');
  for (const piece of (days && daysAsked(saying(kept, heard))?.said) ?? []) {
    kept = kept.replace(piece, ' ');
  }
  if (people.length > 0) {
    const names = wordsOf(kept).filter((word) => peopleIn({ ...heard, norm: word }).length > 0);
    kept = kept.replace(
      wholeWords(anyOf(['у меня', 'мне', 'я', ...names.map((name) => `(?:у )?${name}`)]), 'g'),
      ' ',
    );
  }
  return saying(`${kept} ${change}`.replace(/\s+/g, ' ').trim(), heard);
}
