import { MONTH } from '@/contracts/rules/phrase/dayWords';
import { WEEKDAY } from '@/contracts/rules/phrase/weekdays';
import { wholeWords } from '@/contracts/rules/phrase/words';

const QUESTION = new RegExp(
  '^(?:а\\s+)?(?:что|че|чо|когда|где|кто|как|почему|зачем|чем|куда|есть ли|покажи|расскажи|подскажи|посоветуй|' +
    // «во сколько», «у кого», «в каком»
    '(?:(?:во?|со?|у|до|на|к)\\s+)?(?:сколько|скольки|кого|кому|кем|как(?:ой|ая|ие|ое|ого|ом|ую)))(?![а-я]|[ -]?нибудь)|' +
    // «свободна ли я в пятницу»
    '^[а-я]+ ли (?=[а-я])|^(?:[а-я]+ )?список покупок$|' +
    '^(?:планы|дела|расписание) на (?:сегодня|завтра|недел|выходн)',
);
// «Напомни, что у Лёвы завтра собрание» is to be filed.
const REMIND_ME =
  /^напомни(?:те)?(?:\s+мне)?,?\s+(?:(?:когда|где|во сколько|как(?:ой|ая|ое|ие))(?![а-я])|что у \S+ (?:(?:в|на) )?\S+$)/;
// «Бассейн во сколько», but not «узнать во сколько»
const ASKING_LAST =
  /^(?!.*(?:ть|ти|чь)(?:ся)?\s).*\s(?:когда|где|куда|почему|во сколько)[^а-я\d]*$/;
const TO_TAMIRO =
  /^(?:привет(?:ик)?|здравствуй(?:те)?|добр(?:ое утро|ый день|ый вечер)|(?:доброй|спокойной) ночи|спасибо|благодарю|тамиро|запомни|заметка)(?![а-я])/;
const REPLY = /^(?:пока|до свидания|ок|окей|хорошо|ладно|понятно|ясно|ага|да|нет)[^а-я\d]*$/;

/** Spoken to Тамиро, not to be filed: a question, «Привет», «запомни…», thanks. */
export const isSaidToTamiro = (norm: string): boolean =>
  norm.endsWith('?') ||
  QUESTION.test(norm) ||
  ASKING_LAST.test(norm) ||
  REMIND_ME.test(norm) ||
  TO_TAMIRO.test(norm) ||
  REPLY.test(norm);

/** «Лиза, где ты»: he may know. */
export function isAskedOfSomebody(norm: string, isName: (word: string) => boolean): boolean {
  const [said, name = ''] = /^([а-я]+),?\s/.exec(norm) ?? [];
  return said !== undefined && QUESTION.test(norm.slice(said.length)) && isName(name);
}

// «Молоко не надо»
const NOT_NEEDED = /[а-я]\sне\s(?:надо|нуж(?:ен|на|но|ны))[.!]*$/;
const EDIT = wholeWords(
  'перенеси|перенести|перенесите|перенесли|отмени|отменить|отменяется|отменили|удали|удалить|' +
    'поменяй|поменять|измени|изменить|сдвинь|сдвинуть|передвинь',
);

// «Поменять резину» changes no record. «Поменять время врача» and «поменять врача на среду» do.
const CHANGING = wholeWords('поменять|изменить');
const OF_A_RECORD = wholeWords(
  'время|дату|день|час|место|название|(?:запис|встреч|событи|задач|заметк|напомина|повтор)[а-я]*|' +
    `на\\s+(?:завтра|послезавтра|${WEEKDAY}|\\d{1,2}(?:[:.]\\d\\d|\\s+(?:час[а-я]*|${MONTH})|$))`,
);
// «Перенести шкаф», «отменить подписку», «удалить фото»
const HOUSEHOLD = wholeWords(
  '(?:перенести|сдвинуть|отменить|удалить)\\s+(?:[а-я]+(?:ую|ый|ой|ое|ие|ые)\\s+)?' +
    '(?:шкаф|диван|кроват|стол|стул|комод|полк|мебел|вещи|коробк|холодильник|цвет|' +
    'подписк|рассылк|заказ|карт|автоплат|страховк|фото|видео|файл|приложени|аккаунт|игр|зуб|родинк)[а-я]*',
);

/** A record is to be changed, which is up to Тамиро. */
export function isEditRequest(norm: string): boolean {
  if (NOT_NEEDED.test(norm)) return true;
  if (!EDIT.test(norm) || HOUSEHOLD.test(norm)) return false;
  return !CHANGING.test(norm) || OF_A_RECORD.test(norm);
}
