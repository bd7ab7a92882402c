/*
 * Answers a request for the day's plan with one message, built from the family's events that the
 * member may see. It returns null for any other phrase and changes nothing in the store.
 */
import type { AssistantLine, AssistantMessagePayload } from '@/contracts/chat/messages';
import { formatTime } from '@/contracts/rules/formats';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/words';
import { addWallDays, getZonedParts } from '@/contracts/rules/zonedTime';
import { dayKey, dayKeyOfInstant } from '@/time/wallDate';
import type { Service } from '../service';
import { canSee } from '../visibility';
import type { Heard } from './heard';
import type { Reply } from './reply';

const ASKED = wholeWords('сводк[ау]|план на (?:день|сегодня|завтра)');

/** «сводка»: the day as the morning and the evening message tell it. */
export function tellDay({ store }: Service, heard: Heard): Reply | null {
  const { me, now, timeZone } = heard;
  // Phrases that begin with «включи», «выключи» or «отключи» are left alone even if they name the
  // digest.
  if (!ASKED.test(normalizePhrase(heard.text)) || /^(?:вы|от|в)ключи/.test(heard.norm)) return null;
  const isEvening = heard.norm.includes('завтра');
  // Counts calendar days in the member's zone, not 24 hours: at 23:30 on 31 January, «завтра»
  // gives 1 February.
  const day = dayKey(addWallDays(getZonedParts(now, timeZone), isEvening ? 1 : 0));

  // A row belongs to the day on which it starts, and rows without a start drop out. The cut comes
  // after sorting, so the earliest 20 remain.
  const rows = store.events
    .ofFamily(me.familyId)
    .filter((row) => row.status === 'CONFIRMED' && canSee(me, row))
    .filter((row) => row.startsAt && dayKeyOfInstant(row.startsAt, { timeZone }) === day)
    .sort((a, b) => Date.parse(a.startsAt ?? '') - Date.parse(b.startsAt ?? ''))
    .slice(0, 20);
  const lines = rows.map(
    (row): AssistantLine => ({
      time: row.startsAt && !row.allDay ? formatTime(row.startsAt, timeZone) : null,
      text: row.title,
      meta: row.location,
      eventId: row.id,
      done: row.completedAt !== null,
      checkable: row.recordType === 'TASK',
    }),
  );

  const payload: AssistantMessagePayload = {
    kind: isEvening ? 'digest_evening' : 'digest_morning',
    blocks: [
      { type: 'heading', text: isEvening ? 'План на завтра' : 'Сегодня у вас' },
      lines.length > 0
        ? { type: 'section', title: null, lines }
        : { type: 'text', text: 'День свободен — ни дел, ни событий.' },
    ],
    buttons: [],
  };
  return { delivery: { type: 'assistant_message', payload } };
}
