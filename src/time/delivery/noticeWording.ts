/*
 * Words the assistant's notices: the message text, its items, the buttons that split kits, and the
 * screen that a settings notice leads to. Fixed tables keyed by reason or setting hold the
 * sentences and targets, and the functions choose from them by what the payload carries. A list of
 * items takes precedence over the fixed sentence. No state is kept here, so taps on kits have to
 * be passed in.
 */
import type { AssistantAction } from '@/contracts/chat/assistantActions';
import type {
  ChatReplyPayload,
  NoticeItem,
  NoticePayload,
  NoticeReason,
} from '@/contracts/chat/notices';
import type { SettingsChange } from '@/contracts/chat/settingsChange';
import { settingsChangeLines } from '@/contracts/chat/settingsChangeLines';
import { purchaseNoticeHead } from '@/contracts/rules/purchaseWording';

const MAX_LISTED_ITEMS = 20;
const MAX_KIT_BUTTONS = 2;

/**
 * `Record` makes the compiler demand a sentence for every known reason, including those with a
 * list heading: they need it when a notice comes without items.
 */
const SENTENCES: Record<NoticeReason, string> = {
  note_stored:
    'Записал в заметки — без напоминаний и календаря. Для задач и событий просто пришли их текстом.',
  purchase_stored: 'Добавил в список покупок — список виден в «Списках» приложения.',
  clarification_pending: 'Я жду ответ на предыдущий вопрос — ответь на него, а это пришли ещё раз.',
  clarification_canceled: 'Отменил — это сообщение не записываю. Пришли новое, если нужно.',
  clarification_gave_up: 'Так и не разобрал — пришли событие заново одним сообщением.',
  voice_empty: 'В голосовом не разобрал речь. Пришли ещё раз или напиши текстом.',
  voice_too_long:
    'Голосовое длиннее 13 минут пока не расшифровывается. Раздели его на части или напиши текстом.',
  photo_empty: 'На фото не нашёл текста. Пришли снимок чётче или напиши текстом.',
  processing_failed: 'Не получилось обработать это сообщение — попробуй прислать его ещё раз.',
  processing_deferred:
    'ИИ-сервис сейчас недоступен — обработаю это сообщение автоматически, как только он заработает.',
  trash_ignored: 'Похоже, это не про планы — в календарь не добавляю.',
  edit_not_found: 'Не нашёл такую запись — проверь название или пришли её заново.',
  query_horizon_capped:
    'Так далеко не смотрю: события дальше двух лет вперёд не разбираю. Спроси ближе — отвечу точно.',
  memory_saved: 'Запомнил — учту в записях и ответах.',
  settings_changed: 'Поменял настройки.',
  kit_gone: 'Этого набора уже нет в списке покупок — расписывать нечего.',
  kit_covered: 'Всё из этого набора уже есть в списке покупок — убрал его, чтобы не было дубля.',
  kit_expanded: 'Расписал набор — позиции видны в «Списках», в покупках.',
};

/**
 * Reasons missing here are told as a sentence even if the notice has items.
 */
const LIST_HEADS: Partial<Record<NoticeReason, string>> = {
  purchase_stored: 'Добавил в список покупок:',
  kit_expanded: 'Расписал по позициям:',
  memory_saved: 'Запомнил:',
  edit_not_found: 'Не нашёл:',
};

/** The page of each setting. If several have changed, the first of them counts. */
const SETTING_PAGES: Record<keyof SettingsChange, AssistantAction> = {
  defaultRecordVisibility: 'PRIVACY',
  timezone: 'PROFILE',
  timezoneSource: 'PROFILE',
  morningDigest: 'PROACTIVE',
  eveningDigest: 'PROACTIVE',
  eveningDigestMinute: 'PROACTIVE',
  notifyFamilyChanges: 'PROACTIVE',
  notifyAssigned: 'PROACTIVE',
  notifyOverlaps: 'PROACTIVE',
  quietHours: 'NOTIFICATIONS',
  defaultReminderOffsetsMin: 'NOTIFICATIONS',
  dayReminderMinute: 'NOTIFICATIONS',
  snoozeDelayMin: 'NOTIFICATIONS',
  reminderFollowUp: 'NOTIFICATIONS',
};

export function noticeText({ reason, items, settings }: NoticePayload): string {
  const head = LIST_HEADS[reason];
  // An empty array still passes this test and gives the heading alone; a missing one falls through
  // to the sentences. Items past the twentieth are dropped without being counted.
  if (head && items) return bulleted(head, items.slice(0, MAX_LISTED_ITEMS).map(noticeItemText));

  // Holds lines only for a settings notice that carries settings. If there are no lines to show,
  // the sentence «Поменял настройки.» is used.
  const changes = reason === 'settings_changed' && settings && settingsChangeLines(settings.after);
  if (changes && changes.length > 0) return bulleted('Готово:', changes);
  // A newer service may send reasons for which this version has no text.
  return SENTENCES[reason] ?? SENTENCES.processing_failed;
}

/** «Яйца · 10 шт — к записи «День рождения Льва»» */
export const noticeItemText = ({ title, details, forRecord }: NoticeItem): string =>
  `${title}${details ? ` · ${details}` : ''}${forRecord ? ` — к записи «${forRecord}»` : ''}`;

export const purchaseListHead = (notice: NoticePayload): string =>
  purchaseNoticeHead(notice) ?? 'Добавил в покупки:';

/** Buttons that split a set such as «продукты для борща». `index` is the item's position. */
export function kitExpandButtons(
  items: readonly NoticeItem[],
  tapped: ReadonlySet<number>,
): { index: number; label: string }[] {
  // The position is attached before filtering, so `index` and `tapped` both refer to the full
  // list. The cut comes last, which lets a later kit take the place of a tapped one: with kits at
  // 0, 2 and 3, the buttons go to 0 and 2, and once both are tapped, to 3.
  const kits = items
    .map((item, index) => ({ ...item, index }))
    .filter(({ kit, expanded, index }) => kit && !expanded && !tapped.has(index))
    .slice(0, MAX_KIT_BUTTONS);
  return kits.map(({ index, title }) => ({
    index,
    label: kits.length === 1 ? 'Расписать по позициям' : `Расписать: ${title}`,
  }));
}

export const chatReplyText = ({ text }: ChatReplyPayload): string => text;

/** «Не запоминаю: у Льва аллергия на орехи и ещё 2» */
export function memoryUndoneSummary([first, ...more]: readonly NoticeItem[]): string {
  if (!first) return 'Не запоминаю';
  return `Не запоминаю: ${first.title}${more.length ? ` и ещё ${more.length}` : ''}`;
}

export function settingsNoticeAction({ settings }: NoticePayload): AssistantAction {
  // String keys keep the order in which the table lists them, so moving a line in `SETTING_PAGES`
  // can change the page opened after several changes.
  const names = Object.keys(SETTING_PAGES) as (keyof SettingsChange)[];
  // Comparing with undefined lets `false` and 0 count as changes; a truthiness test would miss a
  // digest that was switched off.
  const changed = names.find((name) => settings?.after[name] !== undefined);
  return changed ? SETTING_PAGES[changed] : 'NOTIFICATIONS';
}

const bulleted = (head: string, lines: readonly string[]) =>
  [head, ...lines.map((line) => `• ${line}`)].join('\n');
