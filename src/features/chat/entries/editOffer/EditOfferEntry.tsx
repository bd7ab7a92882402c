/*
 * Chooses how an edit offer looks: a resolved line once it is closed, an undoable summary if the
 * change was made automatically, otherwise an offer for one record or for many.
 */
import { useZoneHere } from '@/data/stores/useZoneHere';
import { editOfferView, lateUndoNote } from '@/time/editOfferView';
import {
  AssistantTurn,
  EntryNote,
  type EntryOf,
  type EntryProps,
  isOpen,
  ResolvedLine,
} from '../../turn';
import { FeedbackReasons } from '../feedback/FeedbackReasons';
import { AutoEditEntry } from './AutoEditEntry';
import { BulkEditOffer, EditOffer } from './offers';

/** A change of existing records: offered, already made, or decided. */
export function EditOfferEntry({ entry, start }: EntryProps<'edit_offer'>) {
  return (
    <AssistantTurn start={start}>
      <Face entry={entry} />
    </AssistantTurn>
  );
}

function Face({ entry }: { entry: EntryOf<'edit_offer'> }) {
  const view = editOfferView(entry.payload, useZoneHere());
  // Must come before the check of autoSummary, or a closed automatic change would still be drawn
  // as an undoable one.
  if (!isOpen(entry)) return <Resolved entry={entry} text={view.resolvedLine ?? view.head} />;
  if (view.autoSummary) return <AutoEditEntry entry={entry} summary={view.autoSummary} />;
  const Offer = view.bulk ? BulkEditOffer : EditOffer;
  return <Offer entry={entry} view={view} />;
}

function Resolved({ entry, text }: { entry: EntryOf<'edit_offer'>; text: string }) {
  const { outcome, auto } = entry.payload.resolution ?? {};
  // 'stale' also counts as done: the change stands, and a note about the late undo follows.
  // Without a resolution, outcome is undefined and the line is drawn as dropped.
  const stands = outcome === 'applied' || outcome === 'stale';
  return (
    <>
      <ResolvedLine text={text} outcome={stands ? 'done' : 'dropped'} />
      {outcome === 'stale' && <EntryNote text={lateUndoNote(entry.payload)} />}
      {auto && outcome === 'undone' && <FeedbackReasons entry={entry} />}
    </>
  );
}
