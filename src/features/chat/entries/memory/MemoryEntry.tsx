/*
 * Picks the face of a memory notice: a struck line after an undo, plain text when there are no
 * items, otherwise the card with the facts.
 */
import { memoryUndoneSummary, noticeText } from '@/time/delivery/noticeWording';
import { AssistantText, AssistantTurn, type EntryProps, ResolvedLine } from '../../turn';
import { useIsFresh } from '../useIsFresh';
import { useUndo } from '../useUndo';
import { MemoryCard } from './MemoryCard';
import { useWasWritten } from './writingReport';

/** Facts that Тамиро has added to the family's memory. */
export function MemoryEntry({ entry, start }: EntryProps<'notice'>) {
  const { id, payload } = entry;
  const { items = [] } = payload;
  // Facts are news only if the entry is fresh and wasn't written out before, so a card that mounts
  // again doesn't have to repeat its animation.
  const isFresh = useIsFresh(entry.createdAt);
  const wasWritten = useWasWritten(id);
  const undo = useUndo(entry, 'Уже не отменить — память меняли в приложении.');

  return (
    <AssistantTurn start={start}>
      {undo.isUndone ? (
        <ResolvedLine outcome="struck" text={memoryUndoneSummary(items)} />
      ) : items.length === 0 ? (
        <AssistantText>{noticeText(payload)}</AssistantText>
      ) : (
        <MemoryCard id={id} items={items} isNews={isFresh && !wasWritten} undo={undo} />
      )}
    </AssistantTurn>
  );
}
