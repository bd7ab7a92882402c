import type { EditOfferChanges, EditOperation, EditRecordKind } from '@/contracts/chat/editOffers';
import { truncateUnits } from '@/contracts/chat/truncate';
import { tidyTitle } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { CANCELLED, MOVED } from '@/contracts/rules/phrase/recordNews';
import { asksSomething } from '../answers/questions';
import { asTitle } from '../words/heard';
import { inUsualWords, isCorrected, isMild } from './usualWords';

/**
 * How sure the wording is. "asks": an order, which is confirmed first. "settled": told as a fact,
 * or too small to ask about, so it is applied at once if only one record can be meant. "guess":
 * like "settled", but the words may mean something else, unless a record has exactly this name.
 * "doubt": a guess that is confirmed first.
 */
type Manner = 'asks' | 'settled' | 'guess' | 'doubt';

export type EditWish = {
  operation: EditOperation;
  among: EditRecordKind[];
  manner: Manner;
  /** The words for the record. For a move they include the new time. */
  name: string;
  /** The words for a new reminder. */
  value: string;
  changes?: EditOfferChanges;
  /** «Бассейн теперь в 18», «бассейна больше не будет»: from now on, rather than once. */
  isLasting: boolean;
  /** «На дачу не в четверг, а в субботу» */
  isCorrection: boolean;
};

type Field = 'title' | 'location' | 'descriptionAppend';

type Form = [
  words: RegExp,
  operation: EditOperation,
  manner: Manner,
  among: EditRecordKind[],
  field?: Field,
];

const CALENDAR: EditRecordKind[] = ['EVENT', 'TASK'];
const GOODS: EditRecordKind[] = ['PURCHASE'];
const NO_NEED = 'не (?:надо|нуж(?:ен|на|но|ны)|(?:покупай|бери)(?:те)?)';

const FORMS: Form[] = [
  [
    /^(?:(?:отмени|убери|удали|выключи|отключи)(?:те)?\s+напоминани[ея]|(?:больше\s+)?не напоминай(?:те)?(?:\s(?:мне|нам))?)\s+(?:(?:про|об?о?|ко?|на|для)\s+)?(.+)$/is,
    'REMINDER',
    'asks',
    CALENDAR,
  ],
  [/^(?:перенеси|передвинь|сдвинь)(?:те)?\s+(.+)$/is, 'RESCHEDULE', 'asks', CALENDAR],
  [new RegExp(`^(.+\\s(?:${MOVED})(?:\\s.+)?)$`, 'is'), 'RESCHEDULE', 'settled', CALENDAR],
  [new RegExp(`^(?:${MOVED})\\s(.+)$`, 'is'), 'RESCHEDULE', 'guess', CALENDAR],
  [/^(.+\sтеперь\s.+)$/is, 'RESCHEDULE', 'guess', CALENDAR],
  [/^(.+\s(?:раньше|позже))$/is, 'RESCHEDULE', 'doubt', CALENDAR],
  [/^(.+(?<!не)\s(?:будет|начн[её]тся|состоится)\s.+)$/is, 'RESCHEDULE', 'doubt', ['EVENT']],
  [/^(?:убери|удали)\s+(.+)\sиз (?:покупок|списка)/is, 'CANCEL', 'settled', GOODS],
  [/^(?:убери|удали|вычеркни)\s+(.+)$/is, 'CANCEL', 'guess', GOODS],
  [
    /^(?:убери|вычеркни)(?:те)?\s+(.+?)(?:\sиз (?:календаря|планов|расписания))?[.!]*$/is,
    'CANCEL',
    'doubt',
    ['EVENT'],
  ],
  [/^удали заметку\s+(.+)$/is, 'CANCEL', 'settled', ['NOTE']],
  [/^(?:отмени|удали)(?:те)?\s+(.+)$/is, 'CANCEL', 'asks', CALENDAR],
  [new RegExp(`^(.+\\s${CANCELLED}(?:\\s.+)?)$`, 'is'), 'CANCEL', 'settled', CALENDAR],
  [new RegExp(`^${CANCELLED}\\s(.+)$`, 'is'), 'CANCEL', 'guess', CALENDAR],
  [/^((?:.+\s)?не будет(?:\s.+)?)$/is, 'CANCEL', 'guess', ['EVENT']],
  [/^(.+)\sнет[.!]?$/is, 'CANCEL', 'doubt', ['EVENT']],
  [/^нет\s(.+)$/is, 'CANCEL', 'doubt', ['EVENT']],
  [new RegExp(`^(.+)\\s(?:${NO_NEED}|(?:уже|ещ[её]) есть)[.!]?$`, 'is'), 'CANCEL', 'guess', GOODS],
  [new RegExp(`^${NO_NEED}\\s(.+)$`, 'is'), 'CANCEL', 'guess', GOODS],
  [/^(.+)\sне (?:надо|нужно)[.!]*$/is, 'CANCEL', 'doubt', CALENDAR],
  [/^(?:готово|сделано)[\s:,]+(.+)$/is, 'COMPLETE', 'settled', ['TASK']],
  [/^отметь[\s:,]+(.+)$/is, 'COMPLETE', 'asks', ['TASK', 'PURCHASE']],
  [
    /^напомни(?: мне)? (?:про|об?)\s(.+?)\s(за\s.+|накануне(?:\s.+)?)$/is,
    'REMINDER',
    'guess',
    CALENDAR,
  ],
  [
    /^напоминай\s+(.+?)\s((?:за|накануне|утром|вечером|в\s+\d).*)$/is,
    'REMINDER',
    'doubt',
    CALENDAR,
  ],
  // «…собрание в школе в родительское»: the first «в» may belong to the name.
  [/^переименуй\s+(.+\sв\s.+)\sв\s(.+)$/is, 'UPDATE', 'guess', CALENDAR, 'title'],
  [/^переименуй\s+(.+?)\sв\s(.+)$/is, 'UPDATE', 'asks', CALENDAR, 'title'],
  [/^(?:смени|поменяй) место\s+(.+?)\sна\s(.+)$/is, 'UPDATE', 'asks', CALENDAR, 'location'],
  [/^допиши ко?\s+(.+?):(.+)$/is, 'UPDATE', 'settled', CALENDAR, 'descriptionAppend'],
];

/** «Стоматолога не отменили», «отменили бы футбол» */
const DENIED = /(?:^|\s)(?:не|бы|ли|если|чтобы?|почему|зачем|разве|неужели)(?:\s|$)/i;
const LASTING = /\s(?:теперь|больше)(?:\s|$)/i;
const NEWS = new RegExp(
  `(?:^|\\s)(?:${MOVED}|${CANCELLED}|теперь|не будет|будет|начн[её]тся|состоится)(?=[\\s.!]|$)`,
  'i',
);

/** An addition to a record's note may be longer than a title. */
const wordsFor = (field: Field, said: string): string =>
  field === 'descriptionAppend' ? truncateUnits(tidyTitle(said), 500) : asTitle(said);

export const isDenied = (said: string): boolean => DENIED.test(said);

export const isGuess = ({ manner }: Pick<EditWish, 'manner'>): boolean =>
  manner === 'guess' || manner === 'doubt';

/** The edits of an existing record that a phrase may ask for, the likeliest first. */
export function editWishesIn(said: string): EditWish[] {
  // «Бассейн отменяется!»
  const text = inUsualWords(said.replace(/[\s.!]+$/, ''));
  const isAsked = text.endsWith('?') || asksSomething(normalizePhrase(text));
  return FORMS.flatMap(([words, operation, manner, among, field]) => {
    const [, told = '', value = ''] = words.exec(text) ?? [];
    const name = told.replace(NEWS, '');
    if (!name || (field && !asTitle(value))) return [];
    if (manner !== 'asks' && (isAsked || isDenied(name))) return [];
    return {
      operation,
      among,
      manner: isMild(said) ? 'doubt' : manner,
      name,
      value,
      isLasting: LASTING.test(told),
      isCorrection: isCorrected(said),
      ...(field && { changes: { [field]: wordsFor(field, value) } }),
    };
  });
}

/** Whether a phrase is an order or news about a record, even if no such record exists. */
export const asksForEdit = (said: string): boolean =>
  editWishesIn(said).some((wish) => !isGuess(wish));
