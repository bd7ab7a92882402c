import { asksBesideDay, asksForPlans, OR_NOT } from '@/contracts/rules/phrase/asksForPlans';
import { MONTH } from '@/contracts/rules/phrase/day/dayWords';
import { SOMEWHEN } from '@/contracts/rules/phrase/day/unreadDay';
import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { isRequest } from '@/contracts/rules/phrase/language/requests';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { CANCELLED, MOVED, staysAway, withoutOldTime } from '@/contracts/rules/phrase/recordNews';
import { factToRemember } from '@/contracts/rules/phrase/toRemember';

// Question words, including hasty spellings: «кагда», «скоко», «што».
const ASK =
  '(?:что|че|чо|што|шо|чего|чево|когда|кагда|када|где|кто|как|почему|п[оа]чему|зачем|чем|куда|' +
  // «во сколько», «у кого», «по каким дням», «на что»
  '(?:(?:во?|со?|у|до|на|к|по|за|через|об?)\\s+)?(?:скольк?[оаи]|сколк[оаи]|скок[оа]?|кого|кому|кем|как(?:ой|ая|ие|ое|ого|ом|ую|им)|чем|что|чего))' +
  '(?![а-я]|[ -]?нибудь)';
const PLEASE = '(?:,?\\s+(?:пожалуйста|плиз|мне|нам)(?![а-я]))*,?\\s+';
const QUESTION = new RegExp(
  `^(?:а\\s+)?(?:${ASK}|(?:есть ли|покажи|расскажи|подскажи|посоветуй)(?:те)?(?![а-я]))|` +
    // «я хз что подарить»
    `^(?:я\\s+)?(?:хз|не (?:знаю|помню|пойму|понимаю)|без понятия|понятия не имею),?\\s+${ASK}|` +
    // «мам можно я пойду гулять»
    '^(?:[а-я]+,? )?можно (?:ли|я|мне|мы|нам)(?![а-я])|' +
    // «свободна ли я в пятницу»
    '^[а-я]+ ли (?=[а-я])|^(?:[а-я]+ )?список покупок$',
);
// «Уточните, пожалуйста, на какое число назначен техосмотр»
const TELL_ME = new RegExp(
  `^(?:прошу (?:уточнить|сообщить|подсказать|сказать)(?![а-я])|(?:уточни|скажи|напиши|посмотри|глянь)(?:те)?${PLEASE}${ASK})`,
);
// «Напомни, что у Лёвы завтра собрание» is a record.
const REMIND_ME =
  /^напомни(?:те)?(?:\s+мне)?,?\s+(?:(?:когда|где|во сколько|как(?:ой|ая|ое|ие))(?![а-я])|что у \S+ (?:(?:в|на) )?\S+$)/;
// «Бассейн во сколько», but not «узнать во сколько»
const ASKING_LAST =
  /^(?!.*(?:ть|ти|чь)(?:ся)?\s).*\s(?:когда|где|куда|почему|во сколько)[^а-я\d]*$/;
// «Температура 38 что делать», but not «придумать, что подарить» or «спроси, что купить»
const ASKING_WHAT_TO_DO =
  /^(?!.*(?:(?:ть|ти|чь)(?:ся)?|спис[а-я]+|спроси|узнай|придумай|реши|подумай|скажи|напиши),?\s).*\s(?:что|че|чем|как)\s(?:(?:мне|нам|теперь|тогда)\s)?(?:делат|[а-я]+(?:ть|ти|чь)(?:ся)?)[^а-я\d]*$/;
const TO_TAMIRO =
  /^(?:верни(?=[^а-я]*$| как | обратно)|забудь(?=[^а-я]*$| про | об? )|привет(?:ик)?|здравствуй(?:те)?|добр(?:ое утро|ый день|ый вечер)|(?:доброй|спокойной) ночи|спасибо|благодарю|ты (?:кто|лучший|супер|молодец|умница)|тамиро|заметка)(?![а-я])/;
const GREETING =
  /^(?:(?:здравствуйте|добр(?:ое утро|ый день|ый вечер))(?:,? (?:(?:уважаемые|дорогие) )?родители)?|(?:уважаемые|дорогие) родители(?=[,.!]))[,.! ]+/;
const REPLY =
  /^(?:привет|спасибо|пока|до свидания|ок|окей|хорошо|ладно|понятно|ясно|ага|да|нет)[^а-я\d]*$/;

/** «Добрый вечер! » before «завтра собрание в 18.30», a message from the school's chat. */
export const greetingOf = (norm: string): string => GREETING.exec(norm)?.[0] ?? '';

/** A question, «Привет», thanks: there is nothing in it to save. */
export const isTalk = (norm: string): boolean =>
  norm.endsWith('?') ||
  QUESTION.test(norm) ||
  asksForPlans(norm) ||
  asksBesideDay(norm) ||
  OR_NOT.test(norm) ||
  TELL_ME.test(norm) ||
  ASKING_LAST.test(norm) ||
  ASKING_WHAT_TO_DO.test(norm) ||
  REMIND_ME.test(norm) ||
  REPLY.test(norm);

/** Said to Тамиро, and not a record: talk, «запомни…», «заметка: …». */
export const isSaidToTamiro = (norm: string): boolean =>
  isTalk(norm) || TO_TAMIRO.test(norm) || factToRemember(norm) !== null;

/** «Лиза, где ты»: Тамиро may know. */
export function isAskedOfSomebody(norm: string, isName: (word: string) => boolean): boolean {
  const [said, name = ''] = /^([а-я]+),?\s/.exec(norm) ?? [];
  return said !== undefined && QUESTION.test(norm.slice(said.length)) && isName(name);
}

// «Молоко не надо», «не покупай хлеб», «сыр не бери, возьми творог», but not «Вадиму говорить не надо»
const NOT_NEEDED =
  /^не покупай(?:те)?\s|[а-я](?<!(?:говорить|рассказывать|показывать|знать|видеть)(?:\s[а-я]+){0,2})\sне\s(?:надо|нуж(?:ен|на|но|ны)|(?:покупай|бери)(?:те)?)(?:,\s|[.!]*$)|\sуже\sесть[.!]*$/;
// With the usual typos: «перинеси», «атмени», «удоли».
const EDIT = wholeWords(
  `${MOVED}|${CANCELLED}|п[еи]р[еи]?н[еи]с(?:и|ти|ите|(?:ла)?(?=\\s.*на\\s))|перено(?:сим|шу)(?=\\s.*на\\s)|[оа]тм[еи]н(?:и|ите|ить|ил|ила|яем|яю)|уд[оа]ли(?:те|ть)?|` +
    'п[оа]м[еи]ня(?:й|йте|ть)|изм[еи]ни(?:те|ть)?|сдвинь|сдвинуть|передвинь|отложи(?:те)?(?!\\s(?:\\d|деньги))(?=\\s.*на\\s)|(?:ис|по)прав(?:ь|ьте|ить)|' +
    'переименуй(?:те)?|перезапиши(?:те)?|вычеркни(?:те)?|(?:убери|убрать|уберите|выкинь)(?=\\s(?:.*\\s)?из\\s(?:сп[а-я]{1,3}ка|покупок|календаря)(?![а-я]))',
);

// «Поменять резину» changes no record. «Поменять время врача» and «поменять врача на среду» do.
const CHANGING = wholeWords('поменять|изменить|(?:ис|по)прав(?:ь|ьте|ить)(?!\\s*:)');
const OF_A_RECORD = wholeWords(
  // «Поменять запись к врачу», but not «запись в МФЦ 6 марта, паспорт поменять»
  'время|дату|день|час|место|название|(?:(?<!^)запис|встреч|событи|задач|заметк|напомина|повтор)[а-я]*|' +
    `на\\s+(?:завтра|послезавтра|${WEEKDAY}|\\d{1,2}(?:[:.]\\d\\d|\\s+(?:час[а-я]*|${MONTH})|$))`,
);
// «Перенести шкаф», «отменить подписку», «удалить фото»
const HOUSEHOLD = wholeWords(
  '(?:перенести|сдвинуть|отменить|удалить)\\s+(?:[а-я]+(?:ую|ый|ой|ое|ие|ые)\\s+)?' +
    '(?:шкаф|диван|кроват|стол|стул|комод|полк|мебел|вещи|коробк|холодильник|цвет|' +
    'подписк|рассылк|заказ|карт|автоплат|страховк|фото|видео|файл|приложени|аккаунт|игр|зуб|родинк)[а-я]*',
);

// «Танцы теперь не в 5, а в 6», «уточнение: приём не в 9, а в 9:30», but not «исправить двойку»
const CORRECTION = wholeWords(
  'прошу\\s+исправить|(?:уточнение|поправка|исправление)(?=:)|' +
    // «в пятницу не могу, давай в субботу»
    '(?:не\\s(?:с?мо(?:гу|жем)|получится)|занят[аы]?),?\\s(?:давай(?:те)?|лучше)|' +
    `теперь\\s+(?:не\\s+)?(?:(?:в|на|с|к|по)\\s+)?(?:\\d{1,2}|завтра|послезавтра|${WEEKDAY})|` +
    '(?:исправить|уточнение|поправка|перепутал[аи]?|ошиб(?:ся|лась|ка))(?=.*\\sне\\s(?:в|на|с|к)\\s.*\\sа\\s)',
);

// «В кино в 5, а не в 6» and «мы едем в субботу, а не в воскресенье» name no record.
const NAMELESS = new RegExp(`^(?:во?\\s(?!${WEEKDAY}(?![а-я]))[а-я]|(?:я|мы|он|она|они)\\s)`);
/** News that an existing record is at another time. */
const isMoved = (norm: string): boolean => withoutOldTime(norm) !== norm && !NAMELESS.test(norm);

/**
 * «Бассейна в четверг не будет», «на этой неделе хора нет», but not «завтра не будет воды», «сада завтра
 * не будет» or «завтра 1 урока не будет»
 */
const CALLED_OFF =
  /^(?!.*(?<![а-я]|(?:^|\s)в\s)(?:вод|свет|газ|электр|интернет|отоплен|лифт|меня|нас|времени|урок|школ|сад))(?:(?:[а-я]+\s){1,4}не будет(?:\s[а-я]+){0,3}|(?=.*на (?:этой|следующей) неделе)(?:[а-я]+\s){3,4}нет(?:\s[а-я]+)?)[.!]*$/;

/** A request to change a record, which only Тамиро can do. */
export function isEditRequest(norm: string): boolean {
  if (NOT_NEEDED.test(norm) || CALLED_OFF.test(norm) || CORRECTION.test(norm) || isMoved(norm))
    return true;
  if (!EDIT.test(norm) || HOUSEHOLD.test(norm)) return false;
  return !CHANGING.test(norm) || OF_A_RECORD.test(norm);
}

/** School, work and dinner are no records: «Лиза завтра не идёт в сад» becomes one itself. */
const EVERY_DAY = '(?:школ|сад|работ|офис|(?:ужин|обед)(?![а-я]))';
const FROM_WHAT = new RegExp(
  `(?:^|\\s)(?:во?|на|ко?|забрать|отвезти|отвести|пропу[а-я]+)\\s(?!${EVERY_DAY})[а-я]{3,}`,
);

/**
 * News that somebody stays away from something, without its day: «к зубному не пойду», «папа не сможет
 * забрать Лизу», but not «меня не будет», «сказать в саду, что Лиза не придёт» or «забери Лизу, я не
 * смогу».
 */
export function isAbsence(norm: string): boolean {
  const words = wordsOf(norm);
  const isTask = isInfinitive(words[0] ?? '') || words.some(isRequest);
  // «Лёва не идёт в школу, к врачу в 10», «на собрание идёт папа, я не смогу» also tell of a plan.
  const clauses = norm.replace(SOMEWHEN, ' ').split(/[,.;!]\s/);
  return !isTask && clauses.some((clause) => staysAway(clause) && FROM_WHAT.test(clause));
}
