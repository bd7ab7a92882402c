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
  /** Entries that wait for an answer, but are older than the loaded pages. */
  above: readonly string[];
  own: OwnMessages;
  /** The start of today. Unlike the current time, it doesn't re-render the list every minute. */
  today: number;
  timeZone: string;
  fade: ReactNode;
  /** Shown in an empty chat. */
  welcome: ReactNode;
  onOlder: () => void;
};

export function ChatBody({ talk, error, onRetry, today, welcome, ...list }: Props) {
  const shown = talk ?? NO_TALK;
  const stored = chatTimeline(shown.entries, today, list.timeZone);
  const items = list.own.items.length > 0 ? withToday(stored, today, list.timeZone) : stored;

  if (items.length > 0) {
    // The key remounts the list, so a history loaded after queued messages opens at its end, too.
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
      {/* The header already has the mascot. */}
      <FailedState message={message} onRetry={onRetry} hasMascot={false} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  skeleton: { flex: 1, padding: spacing.md },
  trouble: { flex: 1, justifyContent: 'center' },
});
