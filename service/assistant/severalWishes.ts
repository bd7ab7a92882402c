import { CANCELLED, MOVED } from '@/contracts/rules/phrase/recordNews';
import { asksToHide } from '@/contracts/rules/phrase/secret/isSecret';
import { missingGoods } from '@/contracts/rules/phrase/shopping/purchaseItems';
import type { Service } from '../store/service';
import { purchaseWish } from './answers/buying';
import { asksSomething } from './answers/questions';
import { isNotPlanned } from './drafts/notPlanned';
import { namesRecord, recordNamedIn } from './edits/editExisting';
import { editWishesIn, isGuess } from './edits/editWish';
import { leavesRecord } from './edits/leave';
import { reportsRecord } from './edits/report';
import { REMINDER_ALONE } from './edits/usualWords';
import { calledIn, type Heard, hasSubject, leaveOut, saying, whenIn } from './words/heard';

const BETWEEN = /((?:[,.;!]+\s+|(?<=\?)\s+|\s(?=[иа]\s))(?:[иа]\s+)?)/i;

/** «Отмени балет», even if there is none, but not «перенеси его на субботу» */
const asksForChange = (heard: Heard): boolean =>
  editWishesIn(heard.text)
    .filter((wish) => !isGuess(wish) && !/^(?:его|е[её]|их|это|вс[её])(?![а-яё])/i.test(wish.name))
    .some(({ name }) => hasSubject(leaveOut(name, whenIn(name, heard)?.fragments ?? []), heard));

const changes = (service: Service, heard: Heard) =>
  namesRecord(service, heard) ||
  reportsRecord(service, heard) ||
  leavesRecord(service, heard) ||
  asksForChange(heard);

/** «Теперь в четверг в 18», «перенесли на завтра на 18» */
const GOES_ON = new RegExp(`^(?:теперь|${MOVED})\\s`);

/** «Парикмахер завтра в 12», «напомни завтра позвонить маме» */
function isPlan(heard: Heard): boolean {
  const when = whenIn(heard.text, heard);
  const isFixed = when?.hasDate && (when.hasTime || heard.norm.startsWith('напомни'));
  if (!isFixed || GOES_ON.test(heard.norm) || isNotPlanned(heard)) return false;
  return hasSubject(leaveOut(heard.text, when.fragments), heard);
}

/** «Перенеси маникюр на пятницу» before «напомни за час»: a reminder of the manicure */
function reminderOf(service: Service, before: Heard, text: string): string | null {
  const moved = REMINDER_ALONE.test(text) && recordNamedIn(service, before, 'RESCHEDULE');
  const reminder = moved ? `${text} до ${moved.title}` : '';
  return namesRecord(service, saying(reminder, before)) ? reminder : null;
}

const TAKE = /^(?:возьми|захвати)(?:те)?\s/;

const isWish = (service: Service, heard: Heard): boolean =>
  changes(service, heard) ||
  purchaseWish(heard) !== undefined ||
  (TAKE.test(heard.norm) && missingGoods(heard.text) !== null) ||
  asksSomething(heard.norm) ||
  isPlan(heard);

const VERB = new RegExp(
  `(?<![а-яё])(?:отмени|перенеси|не будет|${MOVED}|${CANCELLED})(?![а-яё])`,
  'i',
);
const LISTED = /^\sи\s|\sтоже$|\sна\s/i;

/**
 * «Отмени хор сегодня и бассейн завтра» says the verb once, but each has its own day: «отмени бассейн
 * завтра».
 */
function withVerbOf(service: Service, before: Heard, joint: string, text: string): string {
  const [verb] = VERB.exec(before.text) ?? [];
  const when = whenIn(text, before);
  const isLike = when?.hasDate && whenIn(before.text, before)?.hasDate && !VERB.test(text);
  if (!verb || !isLike || !LISTED.test(joint + text)) return text;
  if (!hasSubject(leaveOut(text, when.fragments), before)) return text;
  const full = `${verb} ${text.replace(/\sтоже$/i, '')}`;
  return namesRecord(service, saying(full, before)) ? full : text;
}

/**
 * «Отмени маникюр. Купи сметану» is answered as two messages, so that neither wish is lost. What
 * wishes nothing by itself stays with its neighbour: «тренер заболел, бассейна не будет».
 */
export function wishesIn(service: Service, heard: Heard): Heard[] {
  const pieces = heard.text.split(BETWEEN);
  // After a colon everything belongs together, and a wish for privacy is about everything.
  const isOne = heard.text.includes(': ') || asksToHide(heard.norm, calledIn(heard));
  if (isOne || pieces.length === 1) return [heard];
  const parts: { text: string; isWish: boolean }[] = [];
  for (let at = 0; at < pieces.length; at += 2) {
    const [joint = '', said = ''] = [pieces[at - 1], pieces[at]];
    const last = parts.at(-1);
    const text = last?.isWish ? withVerbOf(service, saying(last.text, heard), joint, said) : said;
    const part = { text, isWish: isWish(service, saying(text, heard)) };
    const reminder = last && reminderOf(service, saying(last.text, heard), text);
    // The move comes last, since «верни» and «нет, на 13» are about it.
    if (reminder) parts.splice(-1, 0, { text: reminder, isWish: true });
    else if (!last || (part.isWish && last.isWish)) parts.push(part);
    else {
      last.text += joint + text;
      last.isWish ||= part.isWish;
    }
  }
  const wishes = parts.map(({ text }) => saying(text, heard));
  // Several new records share a card.
  return wishes.some((wish) => changes(service, wish)) ? wishes : [heard];
}
