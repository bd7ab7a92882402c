import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import { type OpenRecord, stillOpen } from '../edits/candidates';
import { isOn } from '../edits/meantDays';
import { withOwnStart } from '../edits/moving';
import { applyAtOnce, askAbout, offerForOne } from '../edits/offers';
import { type Heard, whenIn } from '../words/heard';
import { type NearWhen, whenCorrected, whenNear } from '../words/nearDay';
import { type Reply, sayText } from '../words/reply';
import type { SaidRow } from '../words/saidBefore';
import { BROUGHT_BACK } from './takingBack';

// Moves a record to its right day after «нет, на среду».

/** The member tells what was wrong, so the app doesn't ask «Что не так?». */
export const explained = (row: SaidRow): SaidRow => ({
  ...row,
  entry: { ...row.entry, feedbackGiven: true },
});

const recordNow = (service: Service, heard: Heard, id: string) =>
  stillOpen(service, heard, ['EVENT', 'TASK']).find(({ eventId }) => eventId === id);

/** Moves a record that was just saved, or cancelled by mistake. */
export function moveAtOnce(service: Service, heard: Heard, id: string, said: string): Reply | null {
  const now = recordNow(service, heard, id);
  const to = now && whenCorrected(said, now, heard);
  return to ? move(service, heard, withOwnStart(now, to, heard.timeZone), to) : null;
}

/**
 * Corrects a move. It is undone first, so that «верни» restores the old day, and not the wrong one in
 * between.
 */
export function moveInstead(
  service: Service,
  heard: Heard,
  wrong: SaidRow,
  said: string,
): Reply | null {
  const [before] = wrong.entry.type === 'edit_offer' ? wrong.entry.payload.candidates : [];
  const now = before && recordNow(service, heard, before.eventId);
  const when = whenIn(said, heard);
  if (!now || !when) return null;
  const undo = (row: SaidRow) => act(service, heard.me, row, { action: 'edit_undo' }).result;
  // «Каток перенесли на пятницу» → «нет, на вторник», where it was
  const isOldDay = when.hasDate && !when.hasTime && isOn(before, when.startsAt, heard);
  if (isOldDay && undo(wrong) === 'undone') return sayText(heard.messageId, `${BROUGHT_BACK}.`);

  const to = when.hasDate
    ? whenNear(said, before, heard, now.startsAt)
    : whenCorrected(said, now, heard);
  if (!to) return null;
  const { newStartsAt } = withOwnStart(now, to, heard.timeZone);
  undo(to.isUnsure ? wrong : untold(wrong));
  const record = { ...(recordNow(service, heard, now.eventId) ?? now), newStartsAt };
  // An hour that the wrong move has given it is kept.
  return move(service, heard, record, { ...to, hasTime: to.hasTime || now.hasExplicitTime });
}

function move(
  service: Service,
  heard: Heard,
  record: OpenRecord,
  { hasTime, isUnsure }: NearWhen,
): Reply | null {
  const { newStartsAt = null } = record;
  const change = { operation: 'RESCHEDULE', newStartsAt, hasExplicitTime: hasTime } as const;
  const offer = offerForOne(heard, change, record);
  return offer && (isUnsure ? askAbout(offer) : applyAtOnce(service, heard, offer));
}

/** The others only hear of the new day, and not that the record was back on the old one. */
function untold(row: SaidRow): SaidRow {
  const { steps = [] } = row.memo;
  return { ...row, memo: { ...row.memo, steps: steps.map((one) => ({ ...one, isAlong: true })) } };
}
