/*
 * Checks what the bubble builders return for given data. The current time and the time zone are
 * arguments, so no clock has to be faked. Three tables cover reminders: their text and answers,
 * the tag of a timed event, and the day of an all-day one. The last compares whole texts about new
 * members and requests.
 */
import type { AppReminder } from '@/contracts/appReminders';
import type { JoinedNotice } from '@/contracts/hints';
import { joinedBubble } from './offerBubbles';
import { reminderBubble } from './reminderBubble';
import { childJoinBubble, memberChangeBubble, prizeRequestBubble } from './requestBubbles';

/**
 * Wednesday, 18:30 in Moscow. `snoozeDelayMin` is left out, so the default of 30 minutes applies
 * unless a row sets it.
 */
const reminder = {
  id: 'delivery',
  eventId: 'swimming',
  recordType: 'EVENT',
  title: 'Плавание',
  location: null,
  startsAt: '2026-03-04T15:30:00Z',
  hasExplicitTime: true,
  timezone: 'Europe/Moscow',
} as AppReminder;

/**
 * The reminder's 15:30 UTC is 18:30 in Moscow, 10:30 in New York, and already 01:30 on Thursday in
 * Vladivostok.
 */
const MOSCOW = 'Europe/Moscow';
const VLADIVOSTOK = 'Asia/Vladivostok';
const NEW_YORK = 'America/New_York';

// Each row names only the fields it is about. The long location is cut to 22 units, then back to
// the last space, and loses its comma. Its quote is already closed, so just the ellipsis is added,
// and the sentence's full stop follows it.
test.each<[Partial<AppReminder>, object]>([
  [{}, { tag: 'НАПОМИНАНИЕ · 18:30', text: 'Напоминаю: «Плавание».', cta: 'Ок', action: 'ack' }],
  [{ hasExplicitTime: false }, { tag: 'НАПОМИНАНИЕ · ВЕСЬ ДЕНЬ' }],
  [{ recordType: 'TASK' }, { cta: 'Сделано', action: 'done' }],
  [{ location: '' }, { text: 'Напоминаю: «Плавание».' }],
  [
    { location: 'Стадион «Лужники», северная трибуна' },
    { text: 'Напоминаю: «Плавание» — Стадион «Лужники»….' },
  ],
  [{}, { later: 'Напомнить через 30 минут' }],
  [{ snoozeDelayMin: 180 }, { later: 'Напомнить через 3 часа' }],
])('a reminder with %o', (changes, expected) => {
  // The current time is the start itself, so the day is today.
  const { text, cta, target, tag, secondary } = reminderBubble(
    { ...reminder, ...changes },
    reminder.startsAt,
    MOSCOW,
  );
  expect({
    text,
    cta,
    tag: tag?.label,
    action: target.kind === 'reminder' && target.action,
    later: secondary?.a11yLabel,
  }).toMatchObject(expected);
});

// Midnight in Vladivostok is 14:00 UTC: one minute earlier, the same event is still tomorrow.
test.each([
  [VLADIVOSTOK, '04T14:00', 'НАПОМИНАНИЕ · 01:30', '01:30'],
  [VLADIVOSTOK, '04T13:59', 'ЗАВТРА В 01:30', 'завтра в 01:30'],
  [VLADIVOSTOK, '01T15:30', 'ЧТ, 5 МАР В 01:30', 'чт, 5 мар в 01:30'],
  [MOSCOW, '04T15:00', 'НАПОМИНАНИЕ · 18:30', '18:30'],
  [NEW_YORK, '04T05:00', 'НАПОМИНАНИЕ · 10:30', '10:30'],
])('in %s, at %s, a reminder is tagged «%s»', (timeZone, now, label, when) => {
  const { tag } = reminderBubble(reminder, `2026-03-${now}:00Z`, timeZone);
  expect(tag).toEqual({ label, tone: 'accent', when });
});

test.each([
  [VLADIVOSTOK, '04T13:59', 'весь день'],
  [VLADIVOSTOK, '04T14:00', 'ср, 4 мар'],
  [NEW_YORK, '04T05:00', 'весь день'],
  [NEW_YORK, '04T04:59', 'завтра'],
])('in %s, at %s, a whole Wednesday in Moscow is «%s»', (timeZone, now, when) => {
  // Midnight in Moscow. At this instant it is still Tuesday in New York, yet the all-day event
  // must stay on Wednesday in each zone.
  const wednesday = { ...reminder, startsAt: '2026-03-03T21:00:00Z', hasExplicitTime: false };
  const { tag } = reminderBubble(wednesday, `2026-03-${now}:00Z`, timeZone);
  expect(tag?.when).toBe(when);
});

const notice: JoinedNotice = {
  id: 'notice',
  memberId: 'lena',
  memberName: 'Лена',
  invitedByYou: false,
  invitedByName: null,
  inviteExhausted: false,
};
const prize = { id: 'wish', prizeTitle: 'Кино', price: 15 };
const join = { id: 'join', displayName: 'Лёва', createdAt: '2026-03-04T15:30:00Z' };

// Texts are compared as built, before `arrangeBubbles` cuts them, so the one about the used-up
// link may exceed 72 units. That row also shows that `invitedByYou` wins over a given name.
test.each([
  [joinedBubble(notice), 'Лена теперь в семье.'],
  [joinedBubble({ ...notice, invitedByName: 'Анна' }), 'Лена теперь в семье. Кто пригласил: Анна.'],
  [
    joinedBubble({ ...notice, invitedByYou: true, invitedByName: 'Анна', inviteExhausted: true }),
    'Лена теперь в семье — по твоему приглашению. По ссылке вошли все 5 — для следующих выпусти новую.',
  ],
  [prizeRequestBubble(prize, 'Лёва'), 'Лёва просит «Кино» за 15 звёзд. Выдать?'],
  [
    prizeRequestBubble(prize, 'Константин Александрович'),
    'Константин просит «Кино» за 15 звёзд. Выдать?',
  ],
  [prizeRequestBubble(prize, null), 'Ребёнок просит «Кино» за 15 звёзд. Выдать?'],
  [childJoinBubble({ ...join, known: true }), 'Лёва просит вход с нового устройства. Пустить?'],
  [
    childJoinBubble({ ...join, known: false }),
    'Лёва просится в семью как ребёнок. Даёшь согласие?',
  ],
  [
    memberChangeBubble({ id: 'change', kind: 'MAKE_CHILD' }, null),
    'Взрослый просит сделать тебя в семье ребёнком. Без твоего ответа ничего не изменится.',
  ],
])('the text of %o', (bubble, text) => {
  expect(bubble.text).toBe(text);
});
