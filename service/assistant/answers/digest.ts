/*
 * Builds the day's summary when the whole phrase asks for one. The word «завтра» selects the
 * evening kind, and that choice sets the day covered, the closing blocks and whether there are
 * buttons. Rows from plansOf are split into those that touch the day and open tasks that began
 * before it. Earlier summaries of the same kind are canceled just before the new one is returned
 * as a delivery.
 */
import { ASSISTANT_MESSAGE_BUTTONS_LIMIT } from '@/contracts/chat/constants';
import type { AssistantBlock, AssistantButton } from '@/contracts/chat/messages';
import { truncateUnits } from '@/contracts/chat/truncate';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { addWallDays, getZonedParts } from '@/contracts/rules/zonedTime';
import { heading, putEntry } from '../../messages/chatBook';
import { clockOf, dayAndClockOf, lineOf, sectionOf } from '../../messages/recordLines';
import type { EventRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import type { Reply } from '../words/reply';
import { type DatedRow, daysFrom, plansOf, touches } from './plans';
import { stillToBuy } from './shoppingList';

/** Must match the whole phrase: «отправить сводку завтра в 15» is a task. */
const ASKED =
  /^(?:(?:покажи|пришли|дай|какой) )?(?:сводк[ау](?: на (?:день|сегодня|завтра))?|план на (?:день|сегодня|завтра))[.!?]*$/;

const words = (text: string): AssistantBlock => ({ type: 'text', text: truncateUnits(text, 500) });

/** «сводка», «план на завтра»: the same as the morning and the evening summary. */
export function tellDay(service: Service, heard: Heard): Reply | null {
  const { me, norm, now, timeZone } = heard;
  if (!ASKED.test(norm)) return null;
  const isEvening = norm.includes('завтра');
  const kind = isEvening ? 'digest_evening' : 'digest_morning';
  const day = daysFrom(addWallDays(getZonedParts(now, timeZone), isEvening ? 1 : 0), 1, heard);
  const beganEarlier = ({ startsAt }: DatedRow) => Date.parse(startsAt) < day.from;

  const plans = plansOf(service, me);
  // A row that began before this day but still touches it gets null for its clock, since a bare
  // time would read as a time on this day.
  const linesOf = (type: EventRow['recordType']) =>
    plans
      .filter((row) => row.recordType === type && touches(day, row))
      .map((row) => lineOf(row, me, beganEarlier(row) ? null : clockOf(row, timeZone)));
  const ofDay = [...sectionOf('События', linesOf('EVENT')), ...sectionOf('Дела', linesOf('TASK'))];
  // In the evening the day starts at tomorrow's midnight, so today's unfinished tasks count here
  // too. Picking the later turn of a series with findLast needs `plans` in order of time.
  const open = plans.filter(
    (row) => row.recordType === 'TASK' && !row.completedAt && beganEarlier(row),
  );
  // Of a repeating task, yesterday's turn may be open beside today's: the later one is enough.
  const left = open.filter(
    (row) => !row.seriesId || open.findLast(({ seriesId }) => seriesId === row.seriesId) === row,
  );
  // Only the morning summary prints these lines; the evening one offers `left` as buttons instead.
  const overdue = left
    .filter((row) => !awaitsCheck(row))
    .map((row) => lineOf(row, me, dayAndClockOf(row, timeZone)));

  const blocks = [
    heading(isEvening ? 'План на завтра' : 'Сегодня у вас'),
    ...(ofDay.length > 0 ? ofDay : [words('День свободен — ни дел, ни событий.')]),
    ...(isEvening ? askOf(left) : [...sectionOf('Просрочено', overdue), ...toBuy(service, heard)]),
  ];
  const buttons = isEvening ? left.slice(0, ASSISTANT_MESSAGE_BUTTONS_LIMIT).map(doneButton) : [];
  // The new summary isn't in the chat yet, only returned below, so this can't cancel it.
  closeEarlier(service, heard, kind);
  return { delivery: { type: 'assistant_message', payload: { kind, blocks, buttons } } };
}

const askOf = (left: EventRow[]) =>
  left.length > 0 ? [words('Кое-что осталось незакрытым. Если уже сделано — отметь:')] : [];

function doneButton({ id, title }: EventRow): AssistantButton {
  // «Готово: » takes 8 units, so a title of up to 32 stays whole. A longer label is cut to 39
  // units plus «…», which keeps it within 40.
  const label = `Готово: ${title}`;
  return {
    label: label.length > 40 ? `${truncateUnits(label, 39).trimEnd()}…` : label,
    action: { type: 'record_done', eventId: id },
    used: false,
  };
}

function toBuy(service: Service, { me }: Heard) {
  const titles = stillToBuy(service, me).map(({ title }) => title);
  if (titles.length === 0) return [];
  // With five titles, three are named and « и ещё 2» follows.
  const more = titles.length > 3 ? ` и ещё ${titles.length - 3}` : '';
  return [words(`В покупках: ${titles.slice(0, 3).join(', ')}${more}.`)];
}

/**
 * Closes earlier summaries. Tasks are ticked in the newest one, so older lists would show stale
 * data.
 */
function closeEarlier(service: Service, { me }: Heard, kind: string) {
  for (const row of service.store.chat.where('memberId', me.id)) {
    const { entry } = row;
    if (entry.kind !== 'assistant' || entry.type !== 'assistant_message') continue;
    // A morning summary leaves the evening ones open, and the other way round. Entries already
    // canceled aren't written again.
    if (entry.payload.kind === kind && entry.status !== 'CANCELED') {
      putEntry(service, { ...row, entry: { ...entry, status: 'CANCELED' } });
    }
  }
}
