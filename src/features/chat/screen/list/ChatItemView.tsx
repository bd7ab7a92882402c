import { memo, useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { AssistantEntryView, type RendererProps } from '../../entries/AssistantEntryView';
import { UserMessage } from '../../messages/UserMessage';
import type { EntryItem } from '../../model/timeline';
import { ArrivalContext, EntryTime } from '../../turn';
import type { Entrances } from './useEntrances';

const LONG_PRESS_MS = 450;

type Props = Pick<EntryItem, 'entry' | 'turnStart' | 'time'> & {
  members: RendererProps['members'];
  /** It came while the chat was open. */
  hasArrived: boolean;
  entrances: Entrances;
  onFeedback: (deliveryId: string) => void;
};

/** One changed entry redraws one row. */
export const ChatItemView = memo(function ChatItemView({
  entry,
  turnStart,
  time,
  members,
  hasArrived,
  entrances,
  onFeedback,
}: Props) {
  const { id } = entry;
  const [first] = useState(() => ({ entry, enters: hasArrived && entrances.isDue(id) }));
  useEffect(() => entrances.spend(id), [entrances, id]);

  const takesFeedback =
    entry.kind === 'assistant' && entry.type !== 'assistant_message' && !entry.feedbackGiven;

  return (
    // What an entry turns into before the member's eyes comes in as well.
    <ArrivalContext value={first.enters || entry !== first.entry}>
      {entry.kind === 'user' ? (
        <UserMessage entry={entry} />
      ) : (
        // It stays when the feedback is given: a new wrapper would start the entry afresh.
        <Pressable
          testID={`answer-${id}`}
          accessible={false}
          tabIndex={-1}
          delayLongPress={LONG_PRESS_MS}
          onLongPress={takesFeedback ? () => onFeedback(id) : undefined}
          style={styles.plain}
        >
          <AssistantEntryView entry={entry} start={turnStart} members={members} />
        </Pressable>
      )}
      {time !== null && <EntryTime time={time} own={entry.kind === 'user'} />}
    </ArrivalContext>
  );
});

const styles = StyleSheet.create({ plain: { cursor: 'auto', outlineWidth: 0 } });
