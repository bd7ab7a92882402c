import type { Instant } from '../zonedTime';
import { soundsLikeTask } from './language/title';
import { normalizePhrase, wordsOf } from './language/words';
import { type Called, peopleIn } from './people/people';
import { findWhen } from './when/parseWhenText';

// Messages of several lines: «Завтра:», «врач в 10», «стрижка в 15».

const BULLET = '(?:(?:[-–—•*·▪]|\\d{1,2}[.)])\\s+|[✅☐☑📌🔹]\\uFE0F?\\s*)';
const NEXT_LINE = new RegExp(`\\s*[\\n;]\\s*${BULLET}?`, 'u');
const FIRST_BULLET = new RegExp(`^${BULLET}(?=[^]*\\n)`, 'u');

/** Without their bullets and numbers. */
export const linesOf = (message: string): string[] =>
  message.replace(FIRST_BULLET, '').split(NEXT_LINE).filter(Boolean);

/** «Кабинет 214», «взять полис», «не завтракать»: tells more about the line above. */
export const isDetail = (line: string): boolean =>
  /^(?:взять|принести|захватить|надеть|с собой|не|каб(?:инет)?|ауд|ряд|мест[оа]|вагон|адрес|ул|форма|тема|вход|этаж|подъезд|код|тел|телефон|цена|стоимость)(?![а-яё])/i.test(
    line,
  );

type Moment = { timeZone: string; now: Instant };

/** What a line says besides its day and time. */
function besideWhen(line: string, moment: Moment): string {
  const { fragments = [], spans = [] } = findWhen(line, moment) ?? {};
  return [...spans, ...fragments]
    .reduce((text, piece) => text.replace(piece, ' '), normalizePhrase(line))
    .replace(/[^а-яa-z\d]+/g, ' ')
    .trim();
}

/** «Завтра до 16», «в субботу, вагон 5»: says when, and nothing that could be a plan. */
export function tellsWhen(line: string, moment: Moment): boolean {
  const rest = besideWhen(line, moment);
  // «До 16», «850 р»
  const isPlain = /^(?:до|после|с|по|к|на)?\s?(?:\d+(?:\s[а-я]{1,3})?)?$/.test(rest);
  return findWhen(line, moment) !== null && (isPlain || isDetail(rest));
}

/** What a heading may say besides a day and a name: «Мои дела на неделю». */
export const HEADING_WORDS =
  /(?<![а-яё])(?:запиши|добавь|создай|поставь|запланируй|сдела(?:й|ть)|успеть|не забыть|в календарь|событи[ея]|мои|наши|планы?|дела?|задачи?|задания|расписание|список|надо|нужно|у нас|по дому|на\s(?:[а-яё]+\s)?недел[юе]|to do)(?![а-яёa-z])/gi;

type Family = { members: readonly Called[] };

/** «Завтра:», «Лёва», «Дела на субботу», but neither «День рождения Лизы» nor «16.10 в 14:20» */
function isHeading(line: string, context: Moment & Family): boolean {
  const said = line.replace(HEADING_WORDS, ' ');
  if (findWhen(said, context)?.hasTime && /\d/.test(said)) return false;
  return wordsOf(besideWhen(said, context)).every(
    (word) => /^(?:у|и|на)$/.test(word) || peopleIn(word, context.members).named.length > 0,
  );
}

/** Whether a message of several lines has several plans, and not one with its details. */
export function isListOfPlans(message: string, context: Moment & Family): boolean {
  if (!/[\n;]/.test(message)) return false;
  const [first, ...others] = linesOf(message)
    .filter((line, at) => at === 0 || !tellsWhen(line, context))
    .map((line) => ({ line, isTask: soundsLikeTask(line), ...findWhen(line, context) }));
  if (!first || others.every(({ line }) => /^купить\s/i.test(line))) return false;
  if (isHeading(first.line, context)) {
    return others.filter((one) => one.hasDate || one.hasTime || one.isTask).length > 1;
  }
  // «Врач завтра в 10», «в среду танцы»
  if ([first, ...others].filter(({ hasDate }) => hasDate).length > 1) return true;
  // Under another plan, «взять полис» is a detail.
  const toDo = others.filter(({ line, isTask }) => isTask && !isDetail(line));
  // «Утром анализы», «в 12 врач», and «завтра врач в 10», «в 15 забрать Лизу», but not «сбор в 9:00»
  if (first.hasTime) return (first.hasDate ? toDo : others).some(({ hasTime }) => hasTime);
  // «Позвонить маме», «оплатить садик», but not «Контрольная в среду», «повторить дроби»
  return !first.hasDate && first.isTask && toDo.length > 0;
}
