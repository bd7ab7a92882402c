import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Mascot } from '@/ui/mascot/Mascot';
import { EnteringView } from './EnteringView';
import { CHAT_GUTTER, HEAD_GAP, HEAD_SIZE, TURN_INSET } from './metrics';

type Props = {
  /** Whether this is the first of Тамиро's entries in a row, which shows his head. */
  start: boolean;
  children: ReactNode;
};

export function AssistantTurn({ start, children }: Props) {
  return (
    <EnteringView style={[turnStyles.row, start && turnStyles.start]}>
      {start ? <TurnHead /> : <View style={turnStyles.head} />}
      <View style={turnStyles.body}>{children}</View>
    </EnteringView>
  );
}

/** Hidden from screen readers, which go straight to the text. */
export function TurnHead({ float }: { float?: boolean }) {
  return (
    <View aria-hidden style={turnStyles.head}>
      <Mascot size={HEAD_SIZE} float={float} />
    </View>
  );
}

export const turnStyles = StyleSheet.create({
  // Padding instead of margin, because the list measures rows without their margins.
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: HEAD_GAP,
    paddingTop: 6,
    paddingLeft: TURN_INSET,
    paddingRight: CHAT_GUTTER,
  },
  start: { paddingTop: 14 },
  head: { width: HEAD_SIZE },
  body: { flex: 1, minWidth: 0, gap: 10 },
});
