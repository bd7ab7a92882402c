/*
 * Turns orders in chat into changes of the member's own profile, and takes them back. A message is
 * split into clauses at semicolons, each clause is tried against the patterns in WISHES, and what
 * they yield is merged and checked by the schema as one change. The old values of the touched
 * settings are read before the profile is edited, and the reply carries both old and new. An undo
 * needs both: it compares the profile with the new values, and only then writes the old ones.
 */
import { isDeepStrictEqual } from 'node:util';
import {
  type SettingsChange,
  type SettingsChangeSnapshot,
  settingsChangeSchema,
} from '@/contracts/chat/settingsChange';
import type { FamilyMember } from '@/contracts/members';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { editProfile } from '../../members/newMember';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { notice, type Reply, sayText } from '../words/reply';

/**
 * The whole time is one group, and the minutes have none of their own, so each CLOCK fills exactly
 * one argument of a change function.
 */
const CLOCK = '(\\d{1,2}(?::\\d\\d)?)';
const ZONES = new Map([
  ['калининград', 'Europe/Kaliningrad'],
  ['москва', 'Europe/Moscow'],
  ['екатеринбург', 'Asia/Yekaterinburg'],
  ['новосибирск', 'Asia/Novosibirsk'],
  ['владивосток', 'Asia/Vladivostok'],
]);

/** Null for an impossible time. */
function minuteOf(clock = '') {
  // «21:30» gives 21 × 60 + 30 = 1290, and «6» gives 360. 24 wraps round to 0, while 25 or 7:99
  // gives null.
  const [hour = 0, minute = 0] = clock.split(':').map(Number);
  return hour <= 24 && minute < 60 ? (hour % 24) * 60 + minute : null;
}

/**
 * The groups that the pattern captures are passed to the function in order, so their number and
 * order have to agree with its parameters.
 */
type Wish = [words: string, change: (...said: string[]) => Record<string, unknown>];

/**
 * «Выключи сообщения о накладках» captures «вы» and gives { notifyOverlaps: false }; only «в»
 * switches on.
 */
const switchOf = (words: string, field: keyof SettingsChange): Wish => [
  `^(вы|от|в)ключи.*${words}`,
  (prefix) => ({ [field]: prefix === 'в' }),
];

const WISHES: Wish[] = [
  [
    `тихие часы с ${CLOCK} до ${CLOCK}`,
    (from, to) => ({ quietHours: { startMinute: minuteOf(from), endMinute: minuteOf(to) } }),
  ],
  ['^(?:вы|от)ключи.*тихие часы', () => ({ quietHours: null })],
  [
    `утренн[а-я]+ сводк[ау] в ${CLOCK}`,
    (at) => ({ morningDigest: true, dayReminderMinute: minuteOf(at) }),
  ],
  [
    `вечерний план в ${CLOCK}`,
    (at) => ({ eveningDigest: true, eveningDigestMinute: minuteOf(at) }),
  ],
  switchOf('утренн[а-я]+ сводк', 'morningDigest'),
  switchOf('вечерн[а-я]+ план', 'eveningDigest'),
  switchOf('накладк', 'notifyOverlaps'),
  switchOf('правк[а-я]* семьи', 'notifyFamilyChanges'),
  [
    'новые записи (?:видны )?(только мне|всей семье)',
    (whom) => ({ defaultRecordVisibility: whom === 'только мне' ? 'PRIVATE' : 'FAMILY' }),
  ],
  [
    'по умолчанию напоминай ([^;]+)',
    (when) => ({ defaultReminderOffsetsMin: parseReminderOffsetsMin(when) }),
  ],
  [
    'часовой пояс[\\s:—-]+([а-я]+)',
    (city) => ({ timezone: ZONES.get(city) ?? null, timezoneSource: 'manual' }),
  ],
];

/**
 * The profile keeps the two ends apart, while a change has one object, or null for no quiet hours.
 */
const quietHoursOf = ({ quietHoursStartMinute, quietHoursEndMinute }: FamilyMember) =>
  quietHoursStartMinute === null || quietHoursEndMinute === null
    ? null
    : { startMinute: quietHoursStartMinute, endMinute: quietHoursEndMinute };

/** The current values of the settings that a change touches. */
function settingsNow(profile: FamilyMember, touched: SettingsChange): SettingsChange {
  const fields = Object.keys(touched).map((field) => [
    field,
    field === 'quietHours' ? quietHoursOf(profile) : profile[field as keyof FamilyMember],
  ]);
  return Object.fromEntries(fields);
}

function applySettings(service: Service, me: MemberRow, change: SettingsChange) {
  // Undefined means that the change doesn't mention quiet hours, and they stay. Null means that
  // they are switched off, and both ends are cleared.
  const { quietHours, ...fields } = change;
  editProfile(service, me, {
    ...fields,
    ...(quietHours !== undefined && {
      quietHoursStartMinute: quietHours?.startMinute ?? null,
      quietHoursEndMinute: quietHours?.endMinute ?? null,
    }),
  });
}

/** «тихие часы с 22 до 7», «выключи вечерний план; новые записи только мне» */
export function setUp(service: Service, heard: Heard): Reply | null {
  // «Не присылай сводку в 8» and «почему новые записи только мне?» don't change a setting.
  const orders = heard.norm.split(/;\s*/).filter((clause) => !/^не\s|\?$/.test(clause));
  const changes = orders.flatMap((clause) =>
    WISHES.flatMap(([words, change]) => {
      const said = new RegExp(words).exec(clause);
      return said ? [change(...said.slice(1))] : [];
    }),
  );
  if (changes.length === 0) return null;
  // On a repeated setting the later clause wins. The schema judges the merged whole, so one bad
  // value stops the good clauses as well.
  const { data: after } = settingsChangeSchema.safeParse(Object.assign({}, ...changes));
  if (!after) return sayText(heard.messageId, 'Так настроить не получится.');

  const before = settingsNow(heard.me.profile, after);
  applySettings(service, heard.me, after);
  return notice(heard, { reason: 'settings_changed', settings: { before, after } });
}

/** Returns false if the member has changed the settings again since. */
export function takeSettingsBack(service: Service, me: MemberRow, change: SettingsChangeSnapshot) {
  // Only the touched settings are compared, so a later change of another one doesn't block the
  // undo. Quiet hours and reminder offsets are objects and arrays, hence the deep comparison.
  if (!isDeepStrictEqual(settingsNow(me.profile, change.after), change.after)) return false;
  applySettings(service, me, change.before);
  return true;
}
