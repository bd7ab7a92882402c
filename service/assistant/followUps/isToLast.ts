import type { Service } from '../../store/service';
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
  // «Кто вместо?»
  if (last.memo.toTakeOver) return !whenIn(heard.text, heard);
  const isDone = ['card', 'edit_offer', 'notice'].includes(last.entry.type);
  return asksBack(heard.norm) || (isDone && /^(?:ой|нет)[\s,]/.test(heard.norm));
}
