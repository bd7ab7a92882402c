import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isRemark, isReport } from '@/contracts/rules/phrase/reports';
import { dayKeyOfInstant } from '@/time/wallDate';
import { clausesIn, type Heard, whenIn, withoutWhen } from '../words/heard';
import { asksToWrite } from './readRecord';

// A day doesn't make a message a plan: people also tell what happened, what won't, and what others
// say.

/** «На обед не едем», but not «не забудь форму», «не пить до анализов», «не всем», «не позже» */
const NOT_DOING =
  /(?:^|\s)не\s+(?!забуд|опозда|пропуст|всем|совсем|тем|чем|менее|более|позже|позднее)[а-я]*(?:[уюеи]|[еи](?:[мт]|шь)|[еи]те|[ую]т|[ая]т|л[аои]?)(?:с[ья])?(?=\s|$)/;
const SKIPPING = wholeWords(
  'не нуж(?:ен|на|но|ны)|пропуска(?:ю|ем|ет|ют)|пропущу|пропуст(?:им|ит|ят)|отбой|без (?:меня|нас)',
);

const NOUNS =
  'недел|модел|качел|гантел|детал|медал|отел|автомобил|дел[аи]|тела|цели|начала|зала|вокзала|' +
  'бала|финала|отдела|журнала|подвала|канала|сила';
/** «Сидели», «проспала», «сломался» */
const PAST = wholeWords(`(?!${NOUNS})[а-я]*(?:[аяеиыу]л[аи]|л(?:ась|ось|ись|ся))`);

const REPORTED_SPEECH =
  /^(?:[а-яё]+\s){0,3}(?:говор(?:ит|ят)|сказал[аи]?|обеща(?:ет|ют|л[аи]?)|пиш[еу]т|написал[аи]?|думает|считает),?\s+(?:(?:что|мол|типа)\s+)?(?!(?:при|за)[а-яё]+[её]т\s)/i;
const EVENT_VERBS =
  'будет|состоится|пройдет|начнется|начинается|переносится|откроется|придет|приедет';
const SAME_ENDING =
  'билет|кабинет|совет|банкет|буфет|балет|привет|визит|кредит|салат|брат|факультет|лет|интернет|пакет';
const DOES = wholeWords(`(?!${EVENT_VERBS}|${SAME_ENDING})[а-я]{2,}(?:[еи]т|[ую]т|[ая]т)(?:ся)?`);

/** «Учительница сказала, что завтра экскурсия» → «завтра экскурсия» */
export function withoutSpeaker(text: string, heard: Heard): string {
  const [speaker = ''] = REPORTED_SPEECH.exec(text) ?? [];
  const rest = text.slice(speaker.length);
  // Kept as they are: «завтра обещают дождь», and «врач сказал прийти», which needs the doctor.
  const words = wordsOf(withoutWhen(rest, heard)).filter(
    (word) => word !== 'надо' && word !== 'нужно',
  );
  const isAlone = words.length < 2 && words.every(isInfinitive);
  return whenIn(speaker, heard) || isAlone ? text : rest;
}

const WEATHER = wholeWords(
  'обещают|передают|похолодает|потеплеет|дождь будет|будет (?:дождь|снег)',
);

/** «Если завтра дождь, то собрание по зуму» */
const ON_CONDITION = /^(?:(?:а|и|ну|но) )?если\s/;
const AND_AGAIN = new Set('а и но опять снова тоже еще раз'.split(' '));

/** «Записалась к врачу на пятницу, но не пойду» */
const CALLED_OFF =
  /^(?:записал|договорил|забронировал|взял|купил).*\sно\s(?:(?:я|мы|уже|потом)\s)*(?:не\s(?:пойд|поед|ид|ед|смо[гж]|успе)|отменил|передумал)/;

/** «Сказать тренеру, что в субботу не придём» */
const TO_TELL = /^(?:предупредить|сказать|написать|сообщить)\s(?:[а-я]+,?\s){1,3}что\s/;

/** Whether a message names a day or time without planning anything. «Запиши …» always plans. */
export function isNotPlanned(heard: Heard): boolean {
  const { text, norm } = heard;
  if (CALLED_OFF.test(norm)) return true;
  if (asksToWrite(text) || TO_TELL.test(norm)) return false;
  const clause = clausesIn(norm).find((one) => whenIn(one, heard)) ?? norm;
  const told = withoutSpeaker(norm, heard);
  return (
    ON_CONDITION.test(norm) ||
    NOT_DOING.test(clause) ||
    SKIPPING.test(clause) ||
    WEATHER.test(clause) ||
    isRemark(text) ||
    (told !== norm && DOES.test(told)) ||
    isSameAgain(clause, heard) ||
    hasHappened(clause, heard)
  );
}

/** «Сходила к стоматологу, а завтра опять» */
function isSameAgain(clause: string, heard: Heard): boolean {
  const rest = wordsOf(withoutWhen(clause, heard));
  return isReport(heard.norm) && rest.length > 0 && rest.every((word) => AND_AGAIN.has(word));
}

/** «Вчера были у врача», «утром ходили к стоматологу» */
function hasHappened(clause: string, heard: Heard): boolean {
  const when = whenIn(heard.text, heard);
  if (!when) return false;
  const day = dayKeyOfInstant(when.startsAt, heard);
  const today = dayKeyOfInstant(heard.now, heard);
  if (day < today) return true;
  const isToday = day === today && !(when.hasTime && when.startsAt > heard.now);
  const isTold = PAST.test(clause) || isReport(clause);
  return (isToday || !when.hasDate) && isTold && wordsOf(clause).length > 1;
}
