/*
 * Holds the contents of the day's four rows. Each returns a fragment, so its parts become direct
 * children of the row container in `DayRow`, which lays them out side by side with its own gap and
 * padding. The position in `DAY_ROWS` is the story number that `DayRow` looks up in `order`, so
 * reordering the list ties words to other rows. Text ignores the phone's font size here, because
 * the rows have a fixed height.
 */
import { StyleSheet, Text, View } from 'react-native';
import { demoMemberColors, fontFamily, radius } from '@/design';
import { CheckIcon } from '@/design/icons';
import { Mascot } from '@/ui/mascot';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { INK, LEV, MOM, WHITE } from '../stage';

/** What each story's word turns into: an event, a reminder, a purchase, a chore. */
export const DAY_ROWS = [EventRow, ReminderRow, PurchaseRow, ChoreRow];

function EventRow() {
  return (
    <>
      <Text allowFontScaling={false} style={styles.time}>
        18:00
      </Text>
      <Lines title="Забрать Асю" line="Танцы, ул. Садовая" />
      <Tag label="Мама" color={MOM} />
    </>
  );
}

function ReminderRow() {
  return (
    <>
      <Mascot size={46} />
      <Lines title="Взять форму" line="Через час футбол" />
      <Tag label="Льву" color={LEV} />
    </>
  );
}

/**
 * The dots take every demo member's colour. The colour is also the React key, so two members must
 * not share one.
 */
function PurchaseRow() {
  return (
    <>
      <View style={styles.box} />
      <Lines title="Молоко" line="Купить · видно всем" />
      <View style={styles.dots}>
        {Object.values(demoMemberColors).map((color) => (
          <View key={color} style={[styles.dot, { backgroundColor: color }]} />
        ))}
      </View>
    </>
  );
}

/**
 * `ticked` comes after `box` in the style array, so its green replaces the grey of the empty box.
 */
function ChoreRow() {
  return (
    <>
      <View style={[styles.box, styles.ticked]}>
        <CheckIcon size={20} color={WHITE} />
      </View>
      <Lines title="Убрать комнату" line="Лев" />
      <View style={styles.reward}>
        <RewardStar size={24} />
        <Text allowFontScaling={false} style={styles.title}>
          3
        </Text>
      </View>
    </>
  );
}

/**
 * Takes the width that the other parts leave, which pushes whatever follows to the right edge.
 * Each text is cut to one line, so the pair stays 23 + 18 = 41 high in a row of 84.
 */
function Lines({ title, line }: { title: string; line: string }) {
  return (
    <View style={styles.lines}>
      <Text allowFontScaling={false} numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <Text allowFontScaling={false} numberOfLines={1} style={styles.line}>
        {line}
      </Text>
    </View>
  );
}

/**
 * Only the height is fixed. The width follows the label plus 10 of padding on each side.
 */
function Tag({ label, color }: { label: string; color: string }) {
  return (
    <View style={[styles.tag, { backgroundColor: color }]}>
      <Text allowFontScaling={false} style={styles.tagLabel}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  time: {
    fontSize: 28,
    lineHeight: 34,
    letterSpacing: -1,
    color: INK,
    fontFamily: fontFamily.displaySemi,
  },
  lines: { flex: 1 },
  title: { fontSize: 17, lineHeight: 23, color: INK, fontFamily: fontFamily.textHeavy },
  line: { fontSize: 13, lineHeight: 18, color: '#6B6962', fontFamily: fontFamily.textSemi },
  tag: { height: 26, justifyContent: 'center', paddingHorizontal: 10, borderRadius: radius.md },
  tagLabel: { fontSize: 13, lineHeight: 18, color: WHITE, fontFamily: fontFamily.textHeavy },
  box: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: '#E8E6E1',
  },
  ticked: { backgroundColor: '#2E9B5F' },
  dots: { flexDirection: 'row', gap: 4 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  reward: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
