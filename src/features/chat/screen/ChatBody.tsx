import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { fontFamily, spacing, useThemeColor } from '@/design';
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

export function ChatBody({ talk, error, today, welcome, ...list }: Props) {
  const shown = talk ?? NO_TALK;
  const stored = chatTimeline(shown.entries, today, list.timeZone);
  const items = list.own.items.length > 0 ? withToday(stored, today, list.timeZone) : stored;

  if (items.length > 0) {
    // A history that comes after the queued messages opens at its end, like any other.
    return <ChatList key={shown.openedOn} talk={shown} items={items} {...list} />;
  }
  if (talk) return <View style={styles.fill}>{welcome}</View>;
  if (error) return <ChatErrorView error={error} />;
  return <SkeletonList style={styles.skeleton} />;
}

function ChatErrorView({ error }: { error: Error }) {
  const { danger } = useThemeColor();
  return (
    <View style={styles.trouble}>
      <Text role="alert" style={[styles.error, { color: danger }]}>
        {apiErrorMessage(error)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  skeleton: { flex: 1, padding: spacing.md },
  trouble: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.lg },
  error: {
    maxWidth: 340,
    textAlign: 'center',
    fontSize: 15,
    lineHeight: 21,
    fontFamily: fontFamily.text,
  },
});
