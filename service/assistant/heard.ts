import { parseWhenText } from '@/contracts/rules/phrase/parseWhenText';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/words';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import type { ChatRow, MemberRow } from '../rows';
import type { Service } from '../service';

/** A member's words, with what is needed to understand them. */
export type Heard = {
  /** The member's entry in the chat, which the replies point at. */
  messageId: string;
  text: string;
  /** Lower case, with «е» for «ё»; positions are those of `text`. */
  norm: string;
  me: MemberRow;
  family: MemberRow[];
  now: Date;
  timeZone: string;
};

/** Cut off, so that a pasted page can't overflow a title. */
const READ_LENGTH = 1000;

export function heardOf({ store, now, habits }: Service, me: MemberRow, row: ChatRow): Heard {
  const words = row.entry.kind === 'user' ? row.entry.text : '';
  const text = (words || habits.heard || '').trim().slice(0, READ_LENGTH);
  return {
    messageId: row.id,
    text,
    norm: normalizePhrase(text),
    me,
    family: store.members.ofFamily(me.familyId),
    now: now(),
    timeZone: me.profile.timezone,
  };
}

/** The text without these pieces, as a title. */
export function leaveOut(text: string, pieces: string[]): string {
  let rest = text;
  for (const piece of pieces) {
    const at = normalizePhrase(rest).indexOf(piece);
    if (at >= 0) rest = `${rest.slice(0, at)} ${rest.slice(at + piece.length)}`;
  }
  return asTitle(rest);
}

export function asTitle(text: string): string {
  const tidy = text
    .replace(/\s+([,.;:])/g, '$1')
    .replace(/\s+/g, ' ')
    .replace(/^[\s,.;:—-]+|[\s,.;:—-]+$/g, '');
  return (tidy.charAt(0).toUpperCase() + tidy.slice(1)).slice(0, 200);
}

const CASE_ENDING = /^[аеиоуыюяйм]{0,2}$/;

/** «у Лёвы», «маме»: members named in any case, by name or by alias. */
export function peopleIn({ norm, family }: Heard): MemberRow[] {
  const words = norm.split(/[^а-яa-z]+/);
  return family.filter(({ profile }) =>
    [profile.displayName, ...profile.aliases].some((name) => {
      const [first = ''] = normalizePhrase(name).split(' ');
      const stem = first.length > 3 ? first.replace(/[аеиоуыюяй]$/, '') : first;
      return words.some(
        (word) => word.startsWith(stem) && CASE_ENDING.test(word.slice(stem.length)),
      );
    }),
  );
}

const WEEKDAYS = [
  'воскресень(?:е|ям)',
  'понедельник(?:ам)?',
  'вторник(?:ам)?',
  'сред(?:у|ам)',
  'четверг(?:ам)?',
  'пятниц(?:у|ам)',
  'суббот(?:у|ам)',
];
const ANY_WEEKDAY = `(?:${WEEKDAYS.join('|')})`;
const REPEAT = wholeWords(
  `(?:кажд[а-я]+|по)\\s+${ANY_WEEKDAY}(?:\\s*(?:,|и)\\s*${ANY_WEEKDAY})*|кажд[а-я]+ день|ежедневно`,
);

/** «каждую субботу», «по вторникам и четвергам», «каждый день» */
export function repeatIn(norm: string): { weekdays: number[]; text: string } | null {
  const text = REPEAT.exec(norm)?.[0];
  if (!text) return null;
  const named = WEEKDAYS.flatMap((word, day) => (new RegExp(word).test(text) ? [day] : []));
  return { weekdays: named.length > 0 ? named : [0, 1, 2, 3, 4, 5, 6], text };
}

/** The phrase's day and time; one that no clock shows counts as not said. */
export function whenIn(text: string, { now, timeZone }: Heard) {
  try {
    return parseWhenText(text, { now, timeZone });
  } catch (error) {
    if (error instanceof RangeError) return null;
    throw error;
  }
}

/** «…, напомни за час» */
export function remindersIn(text: string): { values: number[]; text: string } | null {
  const [wish] = /[,.]?\s*напомни(?:ть)?\s.+$/i.exec(text) ?? [];
  const values = wish && parseReminderOffsetsMin(wish.replace(/^[,.\s]+/, ''));
  return values ? { values, text: normalizePhrase(wish) } : null;
}
