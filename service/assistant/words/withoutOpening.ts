import { OR_NOT, plansAskedIn } from '@/contracts/rules/phrase/asksForPlans';
import { isRequest } from '@/contracts/rules/phrase/language/requests';
import { normalizePhrase, wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { withoutRelay } from '@/contracts/rules/phrase/people/relay';
import { withReminderFirst } from '@/contracts/rules/phrase/when/askedReminder';
import { calledIn, type Heard, isMember, saying } from './heard';

/** An example that was copied with its quotes. */
const QUOTED = /^[«"]([^«»"]+)[»"]$/;
const OPENING =
  /^(?:(?:нет|да|ага|угу|ок|окей|хорошо|ладно|отлично|спасибо|ой|ну|привет|здрав?ствуй(?:те)?|добр(?:ый|ое) (?:день|утро|вечер)|с добрым утром|(?:уважаемые|дорогие) родители|(?:уважаемый )?тамиро|слушай|пожалуйста|будь(?:те)? (?:добры?|любезн[аы]?))(?:\sтамиро)?[,.!]+\s*(?:и\s+)?)+(?=\S)(?!тамиро[^а-я]*$)/i;

const IF_NOT_HARD = 'если\\s(?:(?:тебе|вам|тебя|вас)\\s)?не\\s(?:трудно|сложно|затруднит)';
/** «Если не трудно, напомни», «если можешь забери», but not «если можешь прийти» */
const IF_YOU_CAN = new RegExp(
  `^(?:${IF_NOT_HARD}|если\\s(?:можно|с?мож(?:ешь|ете)))(?:,\\s*(?:то\\s)?|\\s(?=[а-яё]+(?:[^т]и|й|вь)(?:те)?\\s))`,
  'i',
);
const PLEASE = new RegExp(
  `(?<=[а-яё]),?\\s+(?:пож[ао]л[уй]+ста|плиз|плз|${IF_NOT_HARD}(?=,)),?\\s+(?=[а-яё\\d])`,
  'gi',
);

const ASKING =
  '(?:(?:во?|со?|у|до|на|ко?|по|за)\\s)?(?:что|кто|к(?:ого|ому|ем)|когда|где|куда|как[а-яё]*|сколько|чем|есть|[а-яё]+\\sли)(?![а-яё])';
/** «Подскажите, пожалуйста, когда бассейн?», «хотела узнать, что у детей завтра» */
const ASKS_POLITELY = new RegExp(
  '^(?:(?:не\\s)?(?:под)?скаж(?:и|ешь|ите|ете)|(?:я\\s)?забыл[аи]?(?!,?\\sчто)|не\\s(?:помн|зна)(?:ишь|ешь|ите|ете)|(?:я\\s)?хо(?:чу|тел[аи]?)\\s(?:узнать|спросить|уточнить))' +
    `(?:,?\\s(?:мне|нам|пожалуйста))*,?\\s(?=${ASKING})`,
  'i',
);

const SET_REMINDER =
  /^(?:поставь|сделай|создай)(?:те)?\s(?:(?:мне|нам)\s)?напомина(?:лку|ние)[\s:,]+/i;
/** «Лёву записали на шахматы по вторникам» */
const PUT_DOWN = /^([а-яё]+)\s(записал[аи]?)\s(?=(?:на|ко?|во?)\s)/i;
/** «Завтра в 12 каток запиши» */
const WRITE_LAST = /^(?!(?:запиши|добавь|напомни))(.+)\s((?:запиши|внеси|добавь)(?:те)?)$/is;

/** «Записалась к врачу», «записала маму к врачу», «записала Мишу на футбол» */
const ON_A_LIST = 'записал(?:ся|ась|ись|[аи]?\\s(?:[а-яё]+\\sко?|([а-яё]+)))';
const BOOKED =
  'договорил(?:ся|ась|ись)\\sсо?|забронировал[аи]?|(?:взял|купил)[аи]?\\s(?:билет|талон)[а-я]*';
/** Left out, because «я дошла» is a remark, but «я записалась» tells of an appointment. */
const I_HAVE = new RegExp(`^(?:я|мы)\\s(?:уже\\s)?(?=(?:${ON_A_LIST}|${BOOKED})\\s)`, 'i');

/** «Скажи папе завтра я не приду»: what follows is the message. */
const PASSES_ON = wholeWords(
  '(?:запиши|скажи|напиши|передай|спроси|ответь|помоги)(?:те)?|дай(?:те)? знать|забудь(?:те)?(?! [а-я]+ть)',
);
const WHO = '(?:у\\s)?(?:меня|нас)|я|мы|он|она|они|мама|папа';
/** «я не успею», «а то мама не успеет», «17:15 не успеваю» */
const REASON = new RegExp(
  `(?<=[а-яё\\d])(?<!\\s(?:то|если|что))\\s(?=(?:(?:а\\sто|если)\\s)?(?:${WHO})\\sне\\s)|` +
    '(?<=\\d)\\s(?=не\\s(?:успе|с?мо[гж]))',
  'i',
);

/** «Забери Мишу в 17 я не успею» → «Забери Мишу в 17, я не успею» */
function withReasonApart(text: string): string {
  const at = text.search(REASON);
  const request = text.slice(0, Math.max(at, 0));
  const isAsked = wordsOf(request).some(isRequest) && !PASSES_ON.test(normalizePhrase(request));
  return isAsked ? `${request},${text.slice(at)}` : text;
}

/** «Тамиро, что завтра?» asks the same as «что завтра?». */
export function withoutOpening(heard: Heard): Heard {
  const said = heard.text
    .replace(QUOTED, '$1')
    .replace(/^и\s(?=напомни(?:те)?\s(?!(?:(?:мне|нам)\s)?за\s))/i, '')
    .replace(OPENING, '')
    .replace(IF_YOU_CAN, '')
    .replace(ASKS_POLITELY, '')
    .replace(PLEASE, ' ')
    .replace(OR_NOT, '$1?')
    .replace(WRITE_LAST, '$2 $1')
    .replace(I_HAVE, (words, whom) => (whom && !isMember(whom, heard) ? words : ''))
    .replace(SET_REMINDER, 'напомни ')
    .replace(PUT_DOWN, '$2 $1 ');
  // «Напомни, что у нас в среду» is no reminder.
  const question = plansAskedIn(normalizePhrase(said));
  const text = question ? said.slice(-question.length) : withReasonApart(said);
  return saying(withoutRelay(withReminderFirst(text, heard), calledIn(heard)), heard);
}
