import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { spacing } from '@/design';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { FailedState } from '@/ui/states/FailedState';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { openTalk, type Talk } from '../model/talk';
import type { ThinkingState } from '../model/thinking';
import { chatTimeline, withToday } from '../model/timeline';
import { ChatList, type OwnMessages } from './list/ChatList';

const NO_TALK = openTalk([]);

type Props = {
  /** Null until the history has been loaded. */
  talk: Talk | null;
  error: Error | null;
  onRetry: () => void;
  thinking: ThinkingState | null;
  /** What waits for an answer further up than the loaded pages reach. */
  above: readonly string[];
  own: OwnMessages;
  /** When today began: a new minute is no reason to lay out the days again. */
  today: number;
  timeZone: string;
  fade: ReactNode;
  /** Stands in an empty chat. */
  welcome: ReactNode;
  onOlder: () => void;
};

export function ChatBody({ talk, error, onRetry, today, welcome, ...list }: Props) {
  const shown = talk ?? NO_TALK;
  const stored = chatTimeline(shown.entries, today, list.timeZone);
  const items = list.own.items.length > 0 ? withToday(stored, today, list.timeZone) : stored;

  if (items.length > 0) {
    // A history that comes after the queued messages opens at its end, like any other.
    return <ChatList key={shown.openedOn} talk={shown} items={items} {...list} />;
  }
  if (talk) return <View style={styles.fill}>{welcome}</View>;
  if (error) return <Trouble error={error} onRetry={onRetry} />;
  return <SkeletonList style={styles.skeleton} />;
}

type TroubleProps = { error: Error; onRetry: () => void };

function Trouble({ error, onRetry }: TroubleProps) {
  const message = apiErrorMessage(error);
  return (
    <View {...useSpoken(`Не получилось загрузить. ${message}`, true)} style={styles.trouble}>
      {/* He stands in the header himself. */}
      <FailedState message={message} onRetry={onRetry} hasMascot={false} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  skeleton: { flex: 1, padding: spacing.md },
  trouble: { flex: 1, justifyContent: 'center' },
});
