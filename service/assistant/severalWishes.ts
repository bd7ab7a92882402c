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
import { calledIn, type Heard, hasSubject, saying, whenIn, withoutWhen } from './words/heard';

const BETWEEN =
  /((?:[,.;!]+\s+|(?<=\?)\s+|\s*\n\s*(?!перен(?:осим|ес[её]м))|\s(?=[иа]\s))(?:[иа]\s+)?)/i;

/** «Отмени балет», even if there is none, but not «перенеси его на субботу» */
const asksForChange = (heard: Heard): boolean =>
  editWishesIn(heard.text)
    .filter((wish) => !isGuess(wish) && !/^(?:его|е[её]|их|это|вс[её])(?![а-яё])/i.test(wish.name))
    .some(({ name }) => hasSubject(withoutWhen(name, heard), heard));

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
  return hasSubject(withoutWhen(heard.text, heard), heard);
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
  if (!hasSubject(withoutWhen(text, before), before)) return text;
  const full = `${verb} ${text.replace(/\sтоже$/i, '')}`;
  return namesRecord(service, saying(full, before)) ? full : text;
}

type Part = { text: string; isWish: boolean };

/** The next piece of a message with the part before it: as one, or each for itself. */
function joined(
  service: Service,
  heard: Heard,
  [joint = '', said = '']: string[],
  last: Part = { text: '', isWish: false },
): Part[] {
  const before = saying(last.text, heard);
  const text = last.isWish ? withVerbOf(service, before, joint, said) : said;
  // The move comes last, since «верни» and «нет, на 13» are about it.
  const reminder = reminderOf(service, before, text);
  if (reminder) return [{ text: reminder, isWish: true }, last];
  const next = { text, isWish: isWish(service, saying(text, heard)) };
  if (next.isWish && last.isWish) return [last, next];
  return [{ text: last.text + joint + text, isWish: last.isWish || next.isWish }];
}

/**
 * «Отмени маникюр. Купи сметану» is answered as two messages, so that neither wish is lost. What
 * wishes nothing by itself stays with its neighbour: «тренер заболел, бассейна не будет».
 */
export function wishesIn(service: Service, heard: Heard): Heard[] {
  const pieces = ['', ...heard.text.split(BETWEEN)];
  // After a colon everything belongs together, and a wish for privacy is about everything.
  const isOne = heard.text.includes(': ') || asksToHide(heard.norm, calledIn(heard));
  if (isOne || pieces.length === 2) return [heard];
  const parts: Part[] = [];
  for (let at = 0; at < pieces.length; at += 2) {
    parts.push(...joined(service, heard, pieces.slice(at, at + 2), parts.pop()));
  }
  const wishes = parts.map(({ text }) => saying(text, heard));
  // Several new records share a card.
  return wishes.some((wish) => changes(service, wish)) ? wishes : [heard];
}
