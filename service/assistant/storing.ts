/*
 * Recognises messages to be stored at once: a fact, a note or a settings change. Each handler
 * returns null before writing anything if the wording doesn't fit; otherwise it writes first and
 * then builds the notice. A settings change holds only the touched fields, so one object both
 * drives the profile edit and selects which old values the notice shows.
 */
import type { SettingsChange } from '@/contracts/chat/settingsChange';
import type { FamilyMember } from '@/contracts/members';
import { remember } from '../memory';
import { editProfile } from '../newMember';
import { addNote } from '../notes';
import type { Service } from '../service';
import { asTitle, type Heard, peopleIn } from './heard';
import { notice, type Reply } from './reply';

// What the assistant puts away without asking, and says so in a notice.

/** «запомни: у Лёвы аллергия на орехи» */
export function memorize(service: Service, heard: Heard): Reply | null {
  const [, fact = ''] = /^запомни(?:ть)?[\s:,]+(?:что\s+)?(.+)$/is.exec(heard.text) ?? [];
  const text = asTitle(fact).slice(0, 300);
  if (!text) return null;
  // Only the first member named becomes the subject; with nobody named, the id is null and the
  // notice has no `about`.
  const [subject] = peopleIn(heard);
  const item = remember(
    service,
    heard.me,
    { kind: 'FACT', label: null, subjectMemberId: subject?.id ?? null, text },
    'TOLD',
  );
  const about = subject && { about: subject.profile.displayName };
  return notice(
    heard,
    { reason: 'memory_saved', items: [{ id: item.id, title: text, ...about }] },
    { memory: [{ id: item.id, updatedAt: item.updatedAt }] },
  );
}

/** «заметка: …», and facts worth keeping such as «код домофона — 7314» */
export function note(service: Service, heard: Heard): Reply | null {
  const [, said] = /^заметка[\s:,]+(.+)$/is.exec(heard.text) ?? [];
  // A question such as «код домофона?» asks for the value, so it isn't stored as a note.
  const isReference =
    /^(?:код|пароль|размер|номер|адрес)/.test(heard.norm) && !heard.norm.endsWith('?');
  if (!said && !isReference) return null;
  // Without the «заметка» prefix the whole text is kept, since its first word says what the value
  // is.
  addNote(service, heard.me, said ?? heard.text);
  return notice(heard, { reason: 'note_stored' });
}

const SWITCHES: [RegExp, keyof SettingsChange & keyof FamilyMember][] = [
  [/утренн[а-я]+ сводк/, 'morningDigest'],
  [/вечерн[а-я]+ план/, 'eveningDigest'],
  [/накладк/, 'notifyOverlaps'],
  [/правк[а-я]* семьи/, 'notifyFamilyChanges'],
];

function settingsIn({ norm }: Heard): SettingsChange | null {
  const quiet = /тихие часы с (\d{1,2}) до (\d{1,2})/.exec(norm);
  if (quiet) {
    // Hours become minutes from midnight: «с 22 до 7» gives 1320 and 420, and 24 wraps to 0. The
    // start may therefore be later than the end.
    const [startMinute = 0, endMinute = 0] = quiet.slice(1).map((hour) => (Number(hour) % 24) * 60);
    return { quietHours: { startMinute, endMinute } };
  }
  const [, wish] = /^(включи|выключи|отключи)/.exec(norm) ?? [];
  if (!wish) return null;
  // Null means off, unlike an absent field, which means untouched.
  if (norm.includes('тихие часы') && wish !== 'включи') return { quietHours: null };
  const [, field] = SWITCHES.find(([words]) => words.test(norm)) ?? [];
  return field ? { [field]: wish === 'включи' } : null;
}

const quietHoursOf = ({ quietHoursStartMinute, quietHoursEndMinute }: FamilyMember) =>
  quietHoursStartMinute === null || quietHoursEndMinute === null
    ? null
    : { startMinute: quietHoursStartMinute, endMinute: quietHoursEndMinute };

/** The touched settings as the member has them now. */
export function settingsNow(profile: FamilyMember, touched: SettingsChange): SettingsChange {
  const fields = Object.keys(touched).map((field) => [
    field,
    field === 'quietHours' ? quietHoursOf(profile) : profile[field as keyof FamilyMember],
  ]);
  return Object.fromEntries(fields);
}

export function applySettings(service: Service, me: Heard['me'], change: SettingsChange) {
  const { quietHours, ...fields } = change;
  // Undefined `quietHours` leaves both columns out of the edit, while null clears both.
  editProfile(service, me, {
    ...fields,
    ...(quietHours !== undefined && {
      quietHoursStartMinute: quietHours?.startMinute ?? null,
      quietHoursEndMinute: quietHours?.endMinute ?? null,
    }),
  });
}

/** «тихие часы с 22 до 7», «выключи вечерний план» */
export function setUp(service: Service, heard: Heard): Reply | null {
  const after = settingsIn(heard);
  if (!after) return null;
  // Read before the edit, so that `before` holds the old values.
  const before = settingsNow(heard.me.profile, after);
  applySettings(service, heard.me, after);
  return notice(heard, { reason: 'settings_changed', settings: { before, after } });
}
