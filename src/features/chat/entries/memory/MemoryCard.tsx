/*
 * Shows remembered facts on a card, written out one after another if they are new. useTypewriter
 * supplies the position, from which the head, the rows and the pills are all derived, and
 * useReportWriting passes the progress on under the entry's id. The undo comes from the caller,
 * and can be pressed while the writing still goes on.
 */
import { StyleSheet, View } from 'react-native';
import type { NoticeItem } from '@/contracts/chat/notices';
import { radius, useMotionReduced, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import {
  ChatCard,
  ChatPill,
  ChatPills,
  EntryError,
  EntryNote,
  LinkPill,
  sharedStyles,
  useAnswerStop,
} from '../../turn';
import type { Undo } from '../useUndo';
import { MemoryStamp, WritingPen } from './badges';
import { FactRow } from './FactRow';
import { useTypewriter } from './useTypewriter';
import { useReportWriting } from './writingReport';

type Props = {
  id: string;
  items: readonly NoticeItem[];
  /** Whether the facts are new: they are then written out letter by letter, and celebrated. */
  isNews: boolean;
  undo: Undo;
};

export function MemoryCard({ id, items, isNews, undo }: Props) {
  const { track } = useThemeColor();
  const still = useMotionReduced();
  // Reduced motion turns off the writing, the glow and the landing of the stamp, but doesn't
  // change isNews.
  const isAnimated = isNews && !still;
  const titles = items.map(({ title }) => title);
  const { row, chars } = useTypewriter(titles, isAnimated);
  // row counts finished rows, so the writing is over once it reaches the number of items.
  const isFinished = row >= items.length;
  // Gets isNews and not isAnimated, so new facts are reported as finished news even when motion is
  // reduced.
  useReportWriting(id, !isFinished, isNews && isFinished);

  // The box of rows waits for the first character, or it would show as an empty padded strip. With
  // two items, row 1 and chars 4, the first fact is whole and the second shows four code points.
  // At row 2 no index equals row, so both are whole.
  return (
    <ChatCard>
      <Head isFinished={isFinished} isAnimated={isAnimated} />
      {(row > 0 || chars > 0) && (
        <View style={[styles.rows, { backgroundColor: track }]}>
          {items.slice(0, row + 1).map((item, index) => (
            <FactRow
              key={item.id}
              item={item}
              chars={index === row ? chars : null}
              glows={isAnimated}
            />
          ))}
        </View>
      )}
      {(undo.isOffered || isFinished) && <Pills undo={undo} isFinished={isFinished} />}
      {undo.refusal && <EntryNote text={undo.refusal} />}
      <EntryError error={undo.error} />
    </ChatCard>
  );
}

/**
 * The stamp mounts only when isFinished turns true, and its landing starts at that moment.
 */
function Head({ isFinished, isAnimated }: { isFinished: boolean; isAnimated: boolean }) {
  const { secondaryLabel } = useThemeColor();
  return (
    <View {...useAnswerStop()} accessible style={styles.head}>
      {isFinished ? <MemoryStamp lands={isAnimated} /> : <WritingPen />}
      <View style={sharedStyles.flex}>
        <ThemedText variant="heading">{isFinished ? 'Запомнил' : 'Записываю…'}</ThemedText>
        <ThemedText variant="subhead" style={{ color: secondaryLabel }}>
          {isFinished ? 'Учту в записях и ответах' : 'в память семьи'}
        </ThemedText>
      </View>
    </View>
  );
}

/**
 * The link to the memory waits for the end of the writing, while the undo depends only on
 * isOffered. The card leaves out the whole row if neither applies.
 */
function Pills({ undo, isFinished }: { undo: Undo; isFinished: boolean }) {
  return (
    <ChatPills>
      {undo.isOffered && (
        <ChatPill
          onCard
          label="Отменить"
          accessibilityLabel="Отменить — не запоминать"
          disabled={undo.pending}
          onPress={undo.press}
        />
      )}
      {isFinished && (
        <LinkPill
          onCard
          label="Что я помню"
          accessibilityLabel="Открыть «Что Тамиро знает о семье»"
          href="/memory"
        />
      )}
    </ChatPills>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rows: { gap: 2, padding: 4, borderRadius: radius.lg, borderCurve: 'continuous' },
});
