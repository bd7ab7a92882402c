/*
 * Gives ready replies to greetings, thanks, chatter and questions about the app. smallTalk first
 * sets aside idle messages with a notice, then looks for the first topic whose pattern fits, and
 * returns null if there is none. The topics about the app join the search only when the message
 * starts like a how-to question. GREETING and THANKS serve both as topics and in isCourtesy, so a
 * change to either affects both uses.
 */
import type { AssistantAction } from '@/contracts/chat/assistantActions';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import type { Heard } from '../words/heard';
import { notice, type Reply } from '../words/reply';

/**
 * The actions come last because there may be none, one or several; smallTalk collects them with a
 * rest pattern.
 */
type Topic = [about: RegExp, text: string, ...actions: AssistantAction[]];

const ABILITIES = 'Запишу дело или событие, соберу покупки, напомню и отвечу, что в планах.';

/**
 * Nothing but the greeting, the name and signs may be in the message, so «привет, что завтра?»
 * isn't answered with a mere hello.
 */
const GREETING =
  /^(?:тамиро|привет(?:ик)?|здаров|здорово|хай|здравствуй(?:те)?|добр(?:ое утро|ый (?:день|вечер)))[^а-я]*(?:тамиро[^а-я]*)?$/;
/**
 * Additions can be repeated in a row, as in «спасибо большое, тамиро». Other words after the
 * thanks break the match, and the message is left to be read as something else.
 */
const THANKS =
  /^(?:большое |огромное )?(?:сп[ао]сиб[оа]?|спс|благодарю(?: вас| тебя)?)(?:[^а-я]+(?:большое|огромное|тебе|вам|вас|тамиро|за [а-я ]+|(?:ты|вы) [а-я ]+))*[^а-я]*$/;

/** Greetings and thanks are neither answers nor titles. */
export const isCourtesy = (norm: string): boolean => GREETING.test(norm) || THANKS.test(norm);

/**
 * The u flag is needed for the emoji: without it, the class would hold halves of surrogate pairs
 * instead of whole signs. A digit after the word breaks the match, so «ок, 5» isn't a mere
 * consent.
 */
const ACCEPTED =
  /^(?:ок|окей|хорошо|ладно|понятно|ясно|ага|да|давай|нет|молодец|супер|класс|пожалуйста|норм|не забудь(?:те)?|[👍❤🙏😊][^а-я]*)[^а-я\d]*$/u;

/**
 * The first match wins, so order matters. Most patterns are tied to the start of the message, and
 * (?![а-я]) ends a word where more may follow: «блин, не то» is a complaint, but «блины» isn't.
 */
const TOPICS: Topic[] = [
  [GREETING, `Привет! ${ABILITIES}`, 'HELP'],
  [
    /^(?:помощь|помоги|(?:что|че) (?:ты )?(?:умеешь|можешь)(?: делать)?|как тебя зовут|(?:а )?(?:ты (?:кто|робот|бот|человек|живой|платный)|кто ты)(?: такой)?)[^а-я]*$/,
    ABILITIES,
    'HELP',
  ],
  [THANKS, 'Пожалуйста! Пиши, если что.'],
  [
    /^ты (?:просто |такой |у нас )?(?:лучший|супер|молодец|умница|умный|чудо)[^а-я]*$/,
    'Спасибо! Пиши, если что.',
  ],
  [/^(?:привет[^а-я]+)?(?:как (?:дела|ты)|как настроение)[^а-я]*$/, 'Хорошо, спасибо! Чем помочь?'],
  [
    /^(?:блин(?![а-я])|не то(?![а-я])|неправильно|ты (?:не понял|тупой|глупый)|я не (?:это|то) )/,
    'Извини, понял не так. Скажи другими словами.',
  ],
  [/^(?:пока|спокойной ночи|до (?:завтра|свидания))[^а-я]*$/, 'До встречи!'],
  [ACCEPTED, 'Хорошо! Пиши, если что.'],
  [
    /^не (?:присылай|шли|пиши|беспокой|тревожь|отвлекай)(?:те)? (?:мне|меня|ничего|уведомлени[яй])(?![а-я])/,
    'Чтобы я молчал, напиши, например: «Тихие часы с 22 до 7». Остальное — в «Уведомлениях».',
    'NOTIFICATIONS',
    'PROACTIVE',
  ],
  [
    // «Дай Лёве 2 звезды за посуду»: as a task, it would look as if he had got them.
    /^(?:дай|добавь|начисли|поставь|сними|отними|забери)(?:те)? (?:[ус] )?(?:[а-я]+ )?(?:(?:\d+|одну|две|три|пять) )?звезд[а-я]*(?![а-я]| на )/,
    'Звёзды дают взрослые — на вкладке «Семья», в карточке ребёнка.',
  ],
];

/** These topics only count in a question: «пригласить бабушку в субботу» is a task. */
const HOW_TO = /^(?:как|где|можно ли)\s/;
const CHANGING = '(?:смени|поменя|измени)ть';

/**
 * These patterns may match anywhere in the message, so the narrower ones come first. «Как включить
 * уведомления в приложении» has to reach the answer on notifications before the broad one on the
 * app.
 */
const APP_TOPICS: Topic[] = [
  [
    /пригласить|позвать в семью|(?:добавить|подключить) (?:мужа|жену|маму|папу|бабушку|дедушку|няню)/,
    'На вкладке «Семья» есть код и ссылка — отправь их, и человек окажется с вами.',
    'INVITE',
    'ADD_CHILD',
  ],
  [/добавить ребенка/, 'Ребёнка добавляет взрослый — на вкладке «Семья».', 'ADD_CHILD'],
  [/телеграм|telegram|мессенджер/, 'Подключи Telegram — и пиши мне прямо оттуда.', 'TELEGRAM'],
  [
    /уведомлен|пуш/,
    'Напоминания — в «Уведомлениях», а сводки и новости семьи настраиваются отдельно.',
    'NOTIFICATIONS',
    'PROACTIVE',
  ],
  [
    /(?:удалить|скачать|выгрузить) (?:мои |свои )?(?:данные|аккаунт)|приватност/,
    'Свои данные можно скачать или удалить в любой момент.',
    'PRIVACY',
  ],
  [new RegExp(`${CHANGING} (?:пароль|почту)|выйти`), 'Почта, пароль и выход — здесь.', 'ACCOUNT'],
  [/переименовать семью|название семьи/, 'Название меняет любой взрослый.', 'FAMILY_SETTINGS'],
  [new RegExp(`${CHANGING} (?:имя|цвет)`), 'Имя и цвет меняются в профиле.', 'PROFILE'],
  [wholeWords('тему|тема|оформление'), 'Тема, цвет и небо — в «Оформлении».', 'APPEARANCE'],
  [/приложени/, 'Всё, что я записал, видно на вкладках приложения.', 'OPEN_APP'],
];

/**
 * Laughter takes at least two «ха», so «ахаха» counts and «ха» doesn't. The weather part has no
 * end mark: «какая завтра погода в Москве» counts too, with one word at most before «погода».
 */
const IDLE = /^(?:а?(?:ха-?){2,}х?|лол|расскажи анекдот)[^а-я]*$|^какая (?:\S+ )?погода/;

/** Answers greetings, questions about the app, and messages that have nothing to do with plans. */
export function smallTalk(_: unknown, heard: Heard): Reply | null {
  const { norm, messageId } = heard;
  if (IDLE.test(norm)) return notice(heard, { reason: 'trash_ignored' });
  // The general topics stay in front, as «как дела» also begins like a how-to question.
  const topics = HOW_TO.test(norm) ? [...TOPICS, ...APP_TOPICS] : TOPICS;
  // With no match, the empty array leaves `text` undefined, which the next line turns into null.
  const [, text, ...actions] = topics.find(([about]) => about.test(norm)) ?? [];
  if (!text) return null;
  // After «ок», «ой нет, в пятницу» is still about what was done before it.
  const memo = { isLost: ACCEPTED.test(norm) || THANKS.test(norm) };
  return { delivery: { type: 'chat_reply', payload: { messageId, text, actions } }, memo };
}
