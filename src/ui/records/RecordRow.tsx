import type { ReactNode } from 'react';
import {
  type AccessibilityRole,
  type GestureResponderEvent,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { fontFamily, type Palette, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { dividable } from '@/ui/softHyphens';
import { typesetNarrow } from '@/ui/typeset';
import { usePressed } from '@/ui/usePressed';
import { PeopleMark, type Person } from './PeopleMark';

const META_COLORS = { quiet: 'secondaryLabel', conflict: 'conflict', danger: 'danger' } as const;

export type RecordRowProps = {
  title: string;
  titleLines?: number;
  /** Rendered right after the title: usually `RecordMarks`. */
  marks?: ReactNode;
  /** Below the title: one line, unless `metaLines` allows more. */
  meta?: string;
  metaLines?: number;
  /** Replaces `meta`. */
  metaSlot?: ReactNode;
  metaTone?: keyof typeof META_COLORS;
  time?: string;
  timeSub?: string;
  /** Replaces the time. */
  lead?: ReactNode;
  people?: readonly Person[];
  /** Between the texts and the people. */
  trailing?: ReactNode;
  /** Below the line. */
  actions?: ReactNode;
  done?: boolean;
  size?: 'compact' | 'regular' | 'large';
  selectable?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
  accessibilityRole?: AccessibilityRole;
  /** Usually from `spokenRecord`. */
  accessibilityLabel?: string;
  accessibilityHint?: string;
};

/** A row of any list of records. */
export function RecordRow({ actions, ...line }: RecordRowProps) {
  if (!actions) return <Line {...line} />;
  return (
    <View style={styles.withActions}>
      <Line {...line} />
      <View style={styles.actions}>{actions}</View>
    </View>
  );
}

function Line(props: Omit<RecordRowProps, 'actions'>) {
  const { time, lead, trailing, people, size, onPress, accessibilityRole } = props;
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  const style = size === 'compact' ? styles.compactLine : styles.line;
  const spoken = {
    accessibilityLabel: props.accessibilityLabel,
    accessibilityHint: props.accessibilityHint,
  };
  const content = (
    <>
      {lead ?? (time && <Time time={time} timeSub={props.timeSub} palette={palette} />)}
      <Body {...props} palette={palette} />
      {trailing}
      {people && <PeopleMark people={people} />}
    </>
  );

  return onPress ? (
    <Press
      onPress={onPress}
      accessibilityRole={accessibilityRole ?? 'button'}
      {...spoken}
      {...pressHandlers}
      // Without a spring animation, which every row would have to be prepared for.
      style={[style, pressed && styles.pressed]}
    >
      {content}
    </Press>
  ) : (
    <View
      accessible={props.accessibilityLabel !== undefined}
      accessibilityRole={accessibilityRole}
      {...spoken}
      style={style}
    >
      {content}
    </View>
  );
}

type TimeProps = { time: string; timeSub?: string; palette: Palette };

function Time({ time, timeSub, palette }: TimeProps) {
  // «18:30» has large digits, «Весь день» has to fit into the same column.
  const isClock = time.length <= 5;
  return (
    <View style={styles.time}>
      <Text
        maxFontSizeMultiplier={1.15}
        style={[isClock ? styles.clock : styles.timeWord, { color: palette.label }]}
      >
        {time}
      </Text>
      {timeSub && <Text style={[styles.timeSub, { color: palette.tertiaryLabel }]}>{timeSub}</Text>}
    </View>
  );
}

type BodyProps = Omit<RecordRowProps, 'actions'> & { palette: Palette };

function Body({
  title,
  titleLines = 1,
  marks,
  meta,
  metaLines = 1,
  metaSlot,
  metaTone = 'quiet',
  done,
  size,
  selectable,
  palette,
}: BodyProps) {
  return (
    <View style={styles.body}>
      <View style={styles.titleLine}>
        <Text
          numberOfLines={titleLines}
          selectable={selectable}
          // Screen readers would also stop at selectable text, but have just read it with the row.
          importantForAccessibility={selectable ? 'no' : 'auto'}
          style={[
            styles.title,
            size === 'large' && styles.largeTitle,
            { color: done ? palette.tertiaryLabel : palette.label },
            done && styles.done,
          ]}
          {...(selectable ? { children: title } : dividable(typesetNarrow(title), 'row'))}
        />
        {marks}
      </View>
      {metaSlot ??
        (meta ? (
          <Text
            numberOfLines={metaLines}
            style={[styles.meta, { color: palette[META_COLORS[metaTone]] }]}
          >
            {meta}
          </Text>
        ) : null)}
    </View>
  );
}

const GAP = 12;
const line = { flexDirection: 'row', alignItems: 'center', gap: GAP } as const;

const styles = StyleSheet.create({
  line: { ...line, minHeight: 56, paddingHorizontal: spacing.md, paddingVertical: 9 },
  compactLine: { ...line, minHeight: 40, paddingVertical: 6 },
  pressed: { transform: [{ scale: 0.99 }] },
  time: { width: 48 },
  clock: {
    fontFamily: fontFamily.displaySemi,
    fontSize: 15,
    lineHeight: 20,
    fontVariant: ['tabular-nums'],
    // Larger system text may spread into the gap, but never break «18:30» in two.
    marginRight: -GAP,
  },
  timeWord: { fontFamily: fontFamily.displaySemi, fontSize: 12, lineHeight: 16 },
  // «до завтра» stays on one line by reaching into the gap.
  timeSub: { fontFamily: fontFamily.textMedium, fontSize: 11, lineHeight: 14, marginRight: -8 },
  body: { flex: 1, minWidth: 0, gap: 1 },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: {
    flexShrink: 1,
    // A browser wouldn't break «Переосвидетельствование», and the marks would overlap the people.
    minWidth: 0,
    fontFamily: fontFamily.textBold,
    fontSize: 15,
    lineHeight: 20,
  },
  largeTitle: { fontSize: 17, lineHeight: 22 },
  done: { textDecorationLine: 'line-through' },
  meta: { fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
  withActions: { paddingTop: 3, paddingBottom: 12 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: spacing.md,
  },
});
