import { DAY, MONTH } from '@/contracts/rules/phrase/day/dayWords';
import { CANCELLED, MOVED } from '@/contracts/rules/phrase/recordNews';

/** «Стоматолога перенеси на четверг» */
const VERB_LATE =
  /^(?!(?:перенеси|передвинь|сдвинь|отмени|удали|убери|вычеркни|отметь|напомни|не)(?:те)?\s)(.+?)\s((?:перенеси|передвинь|сдвинь|отмени|удали|убери|вычеркни|отметь)(?:те)?)(?=[\s.!]|$)/is;
/** «Напомни за час до бассейна» */
const REMINDER_FIRST =
  /^напомни(?:те)?(?:\sмне)?\s(за\s.+?|накануне(?:\s.+?)?)\s(?:до|перед|про|об?)\s(.+)$/is;
/** «Напомни за день и за час», said about a record that was named before */
export const REMINDER_ALONE =
  /^напомни(?:те)?(?:\s(?:мне|нам))?\s(?:за\s\S+(?:\s\S+)?(?:(?:,|\sи)\sза\s\S+(?:\s\S+)?)?|накануне(?:\s(?:утром|вечером|в\s\S+))?)[.!]?$/i;
/** «Собрание не в 18, а в 19», «не 5, а 12 декабря» */
const NOT_THEN_BUT = new RegExp(
  `\\sне\\s.+?[\\s,]а\\s(?=(?:во?|на|ко?|со?)\\s|сегодня|завтра|послезавтра|${DAY}(?:(?<=[ео])|\\s(?:числа|${MONTH})))`,
  'i',
);
/** «Собрание в 19, а не в 18», «завтра в 19 вместо 18» */
const THEN_NOT =
  /\s((?:во?|на|ко?|со?)\s[^,]+?|сегодня|завтра|послезавтра)(?:(?:,\s|,?\sа\s)не\s(?:(?:во?|на|ко?|со?)\s|(?=сегодня|завтра|послезавтра))|\sвместо\s(?=\d|(?:сегодня|завтра|[а-я]+(?:а|ы|у|и)$))).+$/i;

/** The orders that milder words mean. */
const ORDERS = {
  перенеси:
    'перенести|перенес[её]м|переносим|переношу|отложить(?!\\s(?:на\\s|\\d))|отлож(?:им|и(?:те)?)(?!\\s\\d)',
  передвинь: 'передвинуть',
  сдвинь: 'сдвинуть',
  отмени: 'отменить|отменим|отменяем|отменяю',
  удали: 'удалить',
  отметь: 'отметить',
};
const MILD_ORDER = Object.values(ORDERS).join('|');
/** «Надо перенести стоматолога», which may be a task as well. */
const MILD = new RegExp(
  `^(?:(?:а|мне|нам|надо|нужно|хочу|хотим|прошу|пожалуйста|можешь|можно|давай(?:те)?)[\\s,]+)*(${MILD_ORDER})(?=\\s)`,
  'i',
);

/** «Собрание перенести на среду» */
const LATE = new RegExp(`^(?!напомн|не\\s)(.+?)\\s(${MILD_ORDER})(?=\\s|$)`, 'i');
const verbFirst = (said: string) => (MILD.test(said) ? said : said.replace(LATE, '$2 $1'));

/** Whether an order is worded so mildly that it becomes a task if there is no such record. */
export const isMild = (said: string): boolean => MILD.test(verbFirst(said));

function asOrder(said: string): string {
  const text = verbFirst(said);
  const [wish = '', verb = ''] = MILD.exec(text) ?? [];
  const isMeant = ([, mild]: string[]) => new RegExp(`^(?:${mild})$`, 'i').test(verb);
  const [order = ''] = Object.entries(ORDERS).find(isMeant) ?? [];
  return order + text.slice(wish.length);
}

const CLEAR_LIST =
  /^(?:очисти|почисти)(?:те)?\s(?:весь\s)?(?:список(?:\sпокупок)?|покупки)(?=[\s.!]*$)/i;
const MOVE_ANEW =
  /^(?:(?:перезапиши|переставь|перекинь|подвинь)(?:те)?\s|(?:поменяй|измени|смени)(?:те)?\s(?:(?:время|дату|день)\s|(?=.+\sна\s\d{1,2}(?::\d\d)?$)))/i;
/** «В четверг без бассейна», «завтра нет бассейна» */
const WITHOUT =
  /^((?:сегодня|завтра|послезавтра|во?\s[а-яё]+|на (?:этой|следующей) неделе)\s)(?:без|нет)\s(.+)$/i;
/** «Репетитор сегодня не придёт», but not «Маша не придёт на праздник» */
const TAKES_NO_PLACE =
  /(?<=\s)не (?:(?:состоится|проводится)(?![а-яё])|(?:прид[её]т|приедет)(?=[.!]*$|\s(?:сегодня|завтра)))/i;
/** «Машину мыть не надо» is «машину не надо», but «Лизу забирать не надо» keeps its verb. */
const NEEDLESS = /\s([а-яё]+(?:ть|ти|чь))\sне\s(?:надо|нужно)(?![а-яё])/i;

/** «Я перенесла маникюр на пятницу» */
const BY_ONESELF = /(?<![а-яё])(?:отменила?|перен[её]с(?:ла)?)(?![а-яё])/i;
/** «Собрания завтра не будет, перенесли на четверг» */
const MOVED_INSTEAD = new RegExp(
  `\\s(?:не будет|${CANCELLED}),?\\s(?=(?:${MOVED}|теперь|перенеси)\\s)`,
  'i',
);

/** «Лёва заболел, отмени всё на завтра» */
const FALLEN_ILL =
  /^(?!я\s)([а-яё]+)\s(?:(?:за|при)болел[аи]?|болеет)[.,!]?\s(?:и\s)?(отмени(?:те)?\sвс[её])(?=\s(?:на\s)?(?:сегодня|завтра|во?\s|субботу|воскресенье)|$)/i;

/** Rewrites other ways to ask for an edit into the most common words. */
export const inUsualWords = (said: string): string =>
  asOrder(said.replace(FALLEN_ILL, '$2 $1'))
    .replace(CLEAR_LIST, 'удали все покупки')
    .replace(MOVE_ANEW, 'перенеси ')
    .replace(WITHOUT, '$1$2 нет')
    .replace(BY_ONESELF, (verb) => (/^о/i.test(verb) ? 'отменили' : 'перенесли'))
    .replace(TAKES_NO_PLACE, 'не будет')
    .replace(NEEDLESS, (_, verb) => (verb === 'забирать' ? ' забрать не надо' : ' не надо'))
    .replace(MOVED_INSTEAD, ' ')
    .replace(VERB_LATE, '$2 $1')
    .replace(REMINDER_FIRST, 'напомни про $2 $1')
    .replace(NOT_THEN_BUT, ' теперь ')
    .replace(THEN_NOT, ' теперь $1');

/** «На дачу не в четверг, а в субботу» corrects a record that exists already. */
export const isCorrected = (said: string): boolean =>
  NOT_THEN_BUT.test(said) || THEN_NOT.test(said);
