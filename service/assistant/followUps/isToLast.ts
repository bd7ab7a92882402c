import type { Service } from '../../store/service';
import { askedAgain } from '../answers/askedAgain';
import { type Heard, whenIn } from '../words/heard';
import { type SaidRow, saidBefore } from '../words/saidBefore';
import { asksBack } from './takingBack';

/**
 * Whether «верни», «нет, на среду» or «бабушка» is about what was said or done last, and not an
 * answer to a question that was asked earlier.
 */
export function isToLast(service: Service, heard: Heard, question: SaidRow): boolean {
  const last = saidBefore(service, heard).at(-1);
  if (!last || last.id === question.id) return false;
  const when = whenIn(heard.text, heard);
  // «Кто вместо?»
  if (last.memo.toTakeOver) return !when;
  // «Что в пятницу?», «а в субботу?», but not «а в субботу в 10»
  const asks = /^а\s|\?$/.test(heard.norm) && !when?.hasTime;
  if (asks && askedAgain(service, heard) !== heard) return true;
  const isDone = ['card', 'edit_offer', 'notice'].includes(last.entry.type);
  return asksBack(heard.norm) || (isDone && /^(?:ой|нет)[\s,]/.test(heard.norm));
}
