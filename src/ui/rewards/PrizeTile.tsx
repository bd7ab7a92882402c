/*
 * Draws one prize as a grid tile: a star badge, the title, and at the foot either a note or a
 * chip. The pressable surface and the chip are siblings inside a cell, so a tap on the chip is not
 * also a press on the tile. The chip is laid over the tile absolutely, and an empty spacer of the
 * chip's height holds its room inside. `PrizeNote` is exported so that callers can build a
 * `footer` in the same style as the default note.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import type { Prize } from '@/contracts/rewards';
import { starsLabel } from '@/contracts/starWording';
import { fontFamily, radius, spacing, text, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { chipShape } from '@/ui/sheet/kit/ActionChip';
import { dividable } from '@/ui/softHyphens';
import { typesetNarrow } from '@/ui/typeset';
import { StarBadge } from './StarBadge';
import { tileShape } from './TileGrid';

/**
 * Also the chip's offset from the left and bottom edges of the cell, so the chip lines up with the
 * padded content and covers exactly the spacer left for it. Change both together.
 */
const INSET = 12;
const GOAL_BORDER = 2;

type Props = {
  prize: Prize;
  /** The child is saving for this one. */
  goal?: boolean;
  /** Usually a `PrizeNote`. */
  footer?: ReactNode;
  /** A chip in place of the footer. */
  action?: ReactNode;
  /**
   * Without it the tile is still drawn as a button, but disabled.
   */
  onPress?: () => void;
  /**
   * Replaces the default label of title and price. The price then moves to the hint, where
   * `a11yNote` follows it; without this label there is no hint and `a11yNote` goes unread.
   */
  a11yLabel?: string;
  /** The footer's text, for a tile that can be pressed. */
  a11yNote?: string | null;
  ref?: Ref<ViewInstance>;
};

export function PrizeTile({
  prize,
  goal = false,
  footer,
  action,
  onPress,
  a11yLabel,
  a11yNote,
  ref,
}: Props) {
  const palette = useThemeColor();
  // Border and padding add up to 12 in both states: a goal has 2 + 10, any other tile a hairline
  // plus the rest.
  const borderWidth = goal ? GOAL_BORDER : StyleSheet.hairlineWidth;
  // The border grows inwards: nothing moves when a prize becomes the goal.
  const frame = {
    borderWidth,
    borderColor: goal ? palette.accent : palette.separator,
    padding: INSET - borderWidth,
  };
  const price = starsLabel(prize.price);
  // Only null or undefined brings the default note, and only for a prize that can't be repeated.
  // Passing `false` as the footer leaves the foot empty.
  const note = footer ?? (prize.repeatable ? null : <PrizeNote>Один раз</PrizeNote>);

  return (
    <View style={tileShape.cell}>
      <PressScale
        ref={ref}
        accessibilityRole="button"
        accessibilityLabel={a11yLabel ?? `${prize.title}: ${price}`}
        accessibilityHint={a11yLabel && [price, a11yNote].filter(Boolean).join(', ')}
        disabled={!onPress}
        onPress={onPress}
        style={[styles.tile, frame]}
      >
        <View style={styles.head}>
          <StarBadge count={prize.price} />
          {goal && (
            <Text maxFontSizeMultiplier={1.2} style={[text.eyebrow, { color: palette.accentText }]}>
              ЦЕЛЬ
            </Text>
          )}
        </View>
        <Text
          numberOfLines={3}
          style={[styles.title, { color: palette.label }]}
          {...dividable(typesetNarrow(prize.title), 'tile')}
        />
        {action ? <View style={styles.roomForAction} /> : note}
      </PressScale>
      {action ? <View style={styles.action}>{action}</View> : null}
    </View>
  );
}

/**
 * Maps tones to palette keys, not colours, so the colour is looked up at render and follows the
 * theme.
 */
const NOTE_COLORS = { secondary: 'secondaryLabel', muted: 'muted', accent: 'accentText' } as const;

type NoteProps = { tone?: keyof typeof NOTE_COLORS; children: string };

/** The line at the foot of a tile. */
export function PrizeNote({ tone = 'secondary', children }: NoteProps) {
  const palette = useThemeColor();
  return <Text style={[styles.note, { color: palette[NOTE_COLORS[tone]] }]}>{children}</Text>;
}

const styles = StyleSheet.create({
  tile: { flexGrow: 1, gap: spacing.sm, borderRadius: radius.lg, borderCurve: 'continuous' },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 6,
    rowGap: 2,
  },
  title: { flexGrow: 1, fontFamily: fontFamily.textBold, fontSize: 15, lineHeight: 20 },
  note: { fontFamily: fontFamily.textSemi, fontSize: 13, lineHeight: 17 },
  roomForAction: { height: chipShape.chip.height },
  action: { position: 'absolute', left: INSET, bottom: INSET },
});
