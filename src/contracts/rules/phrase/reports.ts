import { isInfinitive } from './language/title';
import { normalizePhrase, wordsOf } from './language/words';

const DONE = (
  'сделал доделал выполнил закончил купил докупил заказал оплатил заплатил помыл вымыл вынес выбросил ' +
  'забрал отвез отвел привез привел принес отнес отдал передал отправил погулял выгулял покормил искупал уложил ' +
  'накормил полил убрал прибрал постирал погладил повесил развесил приготовил сварил испек ' +
  'пропылесосил подмел протер почистил починил собрал разобрал сложил заправил позвонил написал ' +
  'записал прочитал выучил нарисовал сдал сходил съездил выпил поел съел позавтракал пообедал покушал поспал ' +
  'поужинал взял получил перевел поменял'
).split(' ');
const DONE_TO_ONESELF = 'убрал прибрал собрал помыл искупал записал подстриг постриг'.split(' ');

const formsOf = (verb: string) => {
  const stem = verb.endsWith('л') ? verb : `${verb}л`;
  return [verb, `${stem}а`, `${stem}и`];
};

const REPORTED = new Set([
  ...DONE.flatMap(formsOf),
  ...DONE_TO_ONESELF.flatMap(formsOf).map((form) => form + (/[аи]$/.test(form) ? 'сь' : 'ся')),
]);
// «Посуда помыта», «билеты куплены»
const IS_DONE =
  /^(?:сдела|купле|заказа|оплаче|помы|вымы|вынесе|убра|постира|отправле|выуче)[нт][аоы]?$/;
const LEADS = new Set('я мы уже все наконец только что ура а и'.split(' '));
// «Купил бы кто хлеба», «не сделал уроки», «проверить, сделал ли Лёва уроки»
const NOT_DONE = new Set('бы ли если чтобы пусть когда кто'.split(' '));
const MOST_WORDS = 5;

/**
 * Whether the phrase reports something as done: «Сделал уроки», «Лиза помыла посуду», «мусор
 * вынес». It may still be a record if it names a day or time, as in «купил билеты на завтра»: the
 * caller checks that.
 */
export function isReport(phrase: string): boolean {
  const words = wordsOf(phrase).filter((word) => !LEADS.has(word));
  if (words.some((word) => NOT_DONE.has(word)) || isInfinitive(words[0] ?? '')) return false;
  const at = words.findIndex((word) => REPORTED.has(word) || IS_DONE.test(word));
  // «Хлеб и молоко купил», perhaps with «папа» or «, сыра не было» behind it
  const [rest = ''] = normalizePhrase(phrase)
    .split(words[at] ?? ' ')
    .slice(-1);
  const isLast = at < MOST_WORDS && /^(?:\s[а-я]+)?[^а-я\d]*(?:[,.;!]\s.*)?$/s.test(rest);
  return words[0] === 'готово' || (at >= 0 && (at < 2 || isLast) && words[at - 1] !== 'не');
}

const REMARK = new RegExp(
  // «Я уже дошла до дома», «он уснул наконец», «я дома»
  '^(?:(?:да|ну|а|все|уже|наконец)\\s)*(?:я|мы|он|она|они)\\s(?:(?:уже|тоже|все|только|что|наконец|опять|сегодня|не)\\s)*' +
    '(?:[а-я]+л[аи]?(?:с[ья])?|[а-я]+(?:шел|ес|ег|ер|ог)|дома|в пути|в пробке|еду|едем)(?![а-я])|' +
    // «Доехали нормально», «малыш уснул»
    '^(?:[а-я]+\\s){0,2}(?:до(?:шел|шл[аи]|ехал[аи]?|летел[аи]?)|добрал(?:ся|ась|ись)|(?:у|за)снул[аи]?|проснул(?:ся|ась|ись))(?![а-я])|' +
    '^уже (?:дома|еду|едем|в пути)(?![а-я])|^(?:(?:я|мы)\\s)?(?:уже\\s)?(?:опаздываю|опаздываем|задерживаюсь|задерживаемся|скоро буд(?:у|ем))(?![а-я])|' +
    // «Внуки приехали, всё хорошо», «ребёнок спит, не звоните»
    '(?:^|[\\s,.])все (?:хорошо|ок|норм|нормально|в порядке)(?:[,.!]|$)|\\sне (?:звони|волнуйся|волнуйтесь|жди|беспокойся|беспокойтесь|переживай)(?:те)?[.!]*$',
);

/** Whether the phrase only tells how somebody is doing: neither a task nor an event. */
export const isRemark = (phrase: string): boolean =>
  REMARK.test(normalizePhrase(phrase)) && !isInfinitive(wordsOf(phrase)[0] ?? '');
