import { formatDate } from '@/contracts/rules/formats';
import { SOMEWHEN } from '@/contracts/rules/phrase/day/unreadDay';
import { anyOf, wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, saying, whenIn } from '../words/heard';
import { saidBefore } from '../words/saidBefore';
import { daysAsked } from './daysAsked';
import { ASKS_WHEN } from './lookUp';
import { dayPartIn } from './plans';
import { isQuestion, peopleAsked, subjectOf } from './questions';

const ALSO = /^(?:а|и|ой|нет)(?: еще)? (?=[^,.!]+$)/;
const NEXT = /(следующ(?:ей|ую))(?=\?*$)/;
/** «Во сколько?», «а где это?», «с кем?»: the last answer, said again, has it. */
const ASKS_DETAIL =
  /^(?:[аи] )?(?:(?:во|до) сколь[а-я]+|до как[а-я]+(?: числа)?|когда|где|куда|кто|с кем)(?: (?:это|он[аио]?|будет|ид[а-я]+|ед[а-я]+))*[^а-я]*$/;
const ASKS_LATER = /^[аи] (?:что )?(?:потом|дальше)[^а-я]*$/;

/**
 * «Что завтра у Лизы?» → «а у папы?», «а в среду?», or «когда врач?» → «а бассейн?»: the last question
 * again, with other words in it.
 */
export function askedAgain(service: Service, heard: Heard): Heard {
  const { asked, isUnread } = saidBefore(service, heard).at(-1)?.memo ?? {};
  if (!asked) return heard;
  if (ASKS_DETAIL.test(heard.norm)) return saying(asked, heard);
  if (ASKS_LATER.test(heard.norm)) return saying(later(asked, heard), heard);
  const isAlso = ALSO.test(heard.norm);
  const change = saying(heard.norm.replace(ALSO, '').replace(NEXT, '$1 неделе'), heard);
  const subject = subjectOf(change);
  const [when] = ASKS_WHEN.exec(asked) ?? [];
  if (subject) {
    const isThing = isAlso && !subject.includes(' ') && !whenIn(change.text, change);
    return when && isThing ? saying(`${when} ${change.norm}`, heard) : heard;
  }
  // «Послезавтра» alone asks so, too, but «завтра в 16» is a plan.
  const isOther = isQuestion(heard) || whenIn(change.text, change)?.hasTime;
  if (isOther && !isAlso && !isUnread) return heard;
  // «Я занята» isn't «а я?».
  const people = isAlso ? peopleAsked(change) : peopleIn(change);
  if (!daysAsked(change) && people.length === 0) return heard;
  const sameDays = withoutDays(asked.replace(/\?+$/, ''), change);
  const kept = people.length > 0 ? withoutPeople(sameDays, heard) : sameDays;
  return saying(`${kept} ${change.norm}`.replace(/\s+/g, ' ').trim(), heard);
}

/** «Что завтра вечером» keeps its day if only «а утром?» is asked. */
function withoutDays(asked: string, change: Heard): string {
  const isPart = dayPartIn(change.norm) && !whenIn(change.text, change)?.hasDate;
  if (isPart || !daysAsked(change)) return asked;
  const days = daysAsked(saying(asked, change))?.said ?? [];
  return days.reduce((text, piece) => text.replace(piece, ' '), asked.replace(SOMEWHEN, ' '));
}

function withoutPeople(asked: string, heard: Heard): string {
  const people = wordsOf(asked).filter((word) => peopleAsked(saying(word, heard)).length > 0);
  return asked.replace(wholeWords(`(?:у )?${anyOf(['детей', ...people])}`, 'g'), ' ');
}

/** «Что в пятницу?» → «а потом?» asks from Saturday on. */
function later(asked: string, heard: Heard): string {
  const days = daysAsked(saying(asked, heard));
  if (!days) return asked;
  const since = `с ${formatDate(days.to, heard.timeZone)}`;
  return `${withoutDays(asked.replace(/\?+$/, ''), saying(since, heard))} ${since}`;
}
