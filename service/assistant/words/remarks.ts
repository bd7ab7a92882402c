import type { CardRecord } from '@/contracts/chat/cards';
import { MAX_MESSAGE_RECORDS, MAX_RECORD_DETAILS_LENGTH } from '@/contracts/chat/constants';
import { truncateUnits } from '@/contracts/chat/truncate';
import { tidyTitle } from '@/contracts/rules/phrase/language/title';
import { amountValue, normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { REWARD, splitReward } from '@/contracts/rules/phrase/reward';
import { besideWish } from '@/contracts/rules/phrase/secret/isSecret';
import { readPrivacy } from '@/contracts/rules/phrase/secret/onlyForMe';
import { purchaseItems } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { asTitle, calledIn, type Heard, isMember, saying } from './heard';

// Details after a comma: «…, место: школа, на два часа, напомни накануне».

type Remark = [opening: RegExp, read: (rest: string) => Partial<CardRecord> | null];

const MINUTES: Record<string, number> = { мин: 1, час: 60, дн: 1440, сут: 1440 };

const REMARKS: Remark[] = [
  [/^(?:место|по адресу|адрес(?=:))[\s:]+/, (rest) => ({ location: asTitle(rest) || null })],
  [/^заметка[\s:]+/, noted],
  [/^(?=взять\s|не забыть\s)/, noted],
  [
    /^купить[\s:]+/,
    (rest) => ({
      purchases: purchaseItems(rest).map(asTitle).filter(Boolean).slice(0, MAX_MESSAGE_RECORDS),
    }),
  ],
  [
    /^(?=напомни(?:ть)?\s)/,
    (rest) => {
      const reminderOffsetsMin = parseReminderOffsetsMin(
        rest.replace(/\s(?:мне|нам)(?=\s)|[.!]+$/gi, ''),
      );
      return reminderOffsetsMin && { reminderOffsetsMin };
    },
  ],
  [/^без напоминани[йя]/, () => ({ reminderOffsetsMin: [] })],
  [
    /^на (?=\S+ (?:мин|час|дн|сут)[а-я]*\.?$)/,
    (rest) => {
      const [unit = ''] = /мин|час|дн|сут/.exec(normalizePhrase(rest).split(' ')[1] ?? '') ?? [];
      const durationMin = Math.min(amountIn(rest), 999) * (MINUTES[unit] ?? 0);
      return durationMin > 0 ? { durationMin } : null;
    },
  ],
];

const amountIn = (text: string) => amountValue(normalizePhrase(text).split(' ')[0] ?? '');

function noted(text: string) {
  return { details: truncateUnits(tidyTitle(text), MAX_RECORD_DETAILS_LENGTH) || null };
}

const remarkOpening = (text: string) =>
  REMARKS.find(([opening]) => opening.test(normalizePhrase(text)));

function readRemark(text: string) {
  const [opening, read] = remarkOpening(text) ?? [];
  const [words] = opening?.exec(normalizePhrase(text)) ?? [];
  return read && words !== undefined ? read(text.slice(words.length)) : null;
}

const REWARD_APART = new RegExp(`[,.]\\s+${REWARD}`, 'i');

/** Splits a text into remarks. Commas inside a remark stay: addresses and lists have their own. */
function clausesOf(text: string): string[] {
  const clauses: string[] = [];
  for (const piece of text.split(/[,.]\s+|\s+(?=напомни\s)/i)) {
    if (clauses.length === 0 || remarkOpening(piece)) clauses.push(piece);
    else clauses.push(`${clauses.pop()}${text.includes(`. ${piece}`) ? '.' : ','} ${piece}`);
  }
  return clauses;
}

const AROUND_A_SECRET = new Set('это а и но ой только пожалуйста запись пусть'.split(' '));

/** Whether a message only asks to hide something: «Это только мне, остальным не показывай». */
export function onlyHides(said: string, heard: Heard): boolean {
  const family = calledIn(heard);
  const { text, isPrivate } = readPrivacy(said, family);
  const beside = besideWish(normalizePhrase(said), family);
  // «Костя не видит», «Вадиму ни слова»
  const isWish =
    beside?.every((word) => isMember(word, heard)) ||
    /^[а-я]+[еуюм]$/.test(beside?.join(' ') ?? '');
  return isWish || (isPrivate && wordsOf(text).every((word) => AROUND_A_SECRET.has(word)));
}

/**
 * The message without its wish for privacy, which covers all that it says: «Торт завтра; шары в
 * пятницу, папе не говори».
 */
export function splitPrivacy(heard: Heard): { isPrivate: boolean; said: Heard } {
  const { text, isPrivate } = readPrivacy(heard.text, calledIn(heard));
  return { isPrivate, said: saying(text, heard) };
}

/**
 * Separates the remarks from the rest. `hasHead`: the text begins with the record itself, so its
 * first part isn't a remark, even if it is «купить торт».
 */
export function splitRemarks(text: string, heard: Heard, { hasHead }: { hasHead: boolean }) {
  const { text: words, isPrivate } = readPrivacy(text, calledIn(heard));
  // «Кино за 20 звёзд» is a prize, not a reward.
  const isReward = !hasHead || REWARD_APART.test(words);
  const { text: plain, ...reward } = isReward ? splitReward(words) : { text: words };
  const remarks: Partial<CardRecord> = { ...(isPrivate && { visibility: 'PRIVATE' }), ...reward };
  const rest = clausesOf(plain).filter((clause, position) => {
    // By itself, «адрес: Ленина 15» is something to keep.
    const isOwn = hasHead ? position === 0 : /^адрес/i.test(clause);
    const remark = isOwn ? null : readRemark(clause);
    // «Взять полис», «взять карту»
    const { details } = noted([remarks.details, remark?.details].filter(Boolean).join(', '));
    Object.assign(remarks, remark, details && { details });
    return !remark;
  });
  return { remarks, rest: rest.join(', ') };
}
