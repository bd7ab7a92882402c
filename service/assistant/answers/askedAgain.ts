import { SOMEWHEN } from '@/contracts/rules/phrase/day/unreadDay';
import { anyOf, wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, saying, whenIn } from '../words/heard';
import { saidBefore } from '../words/saidBefore';
import { daysAsked } from './daysAsked';
import { ASKS_WHEN } from './lookUp';
import { dayPartIn } from './plans';
import { isQuestion, subjectOf } from './questions';

/** What an answer keeps of its question. */
export type AskedMemo = {
  asked?: string;
  /** The question's days couldn't be read, so the next message may name others. */
  isUnread?: boolean;
};

const ALSO = /^(?:а|и|ой|нет)(?: еще)? (?=[^,.!]+$)/;
const NEXT = /(следующ(?:ей|ую))(?=\?*$)/;

/**
 * «Что завтра у Лизы?» → «а у папы?», «а в среду?», or «когда врач?» → «а бассейн?»: the last question
 * again, with other words in it.
 */
export function askedAgain(service: Service, heard: Heard): Heard {
  const { asked, isUnread }: AskedMemo = saidBefore(service, heard).at(-1)?.memo ?? {};
  if (!asked) return heard;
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
  if (!daysAsked(change) && peopleIn(change).length === 0) return heard;
  const kept = withoutPeople(withoutDays(asked.replace(/\?+$/, ''), change), change);
  return saying(`${kept} ${change.norm}`.replace(/\s+/g, ' ').trim(), heard);
}

/** «Что завтра вечером» keeps its day if only «а утром?» is asked. */
function withoutDays(asked: string, change: Heard): string {
  const isPart = dayPartIn(change.norm) && !whenIn(change.text, change)?.hasDate;
  if (isPart || !daysAsked(change)) return asked;
  const days = daysAsked(saying(asked, change))?.said ?? [];
  return days.reduce((text, piece) => text.replace(piece, ' '), asked.replace(SOMEWHEN, ' '));
}

function withoutPeople(asked: string, change: Heard): string {
  if (peopleIn(change).length === 0) return asked;
  const names = wordsOf(asked).filter((word) => peopleIn(saying(word, change)).length > 0);
  const people = ['у меня', 'мне', 'я', ...names.map((name) => `(?:у )?${name}`)];
  return asked.replace(wholeWords(anyOf(people), 'g'), ' ');
}
