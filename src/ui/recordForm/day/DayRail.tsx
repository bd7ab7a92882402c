/*
 * Draws a horizontal row of day tiles between optional leading tiles and one last tile for other
 * days, and scrolls it to the selection. The scroll position is calculated from fixed tile widths,
 * not measured, so it depends on the styles using the same numbers. Tiles of both kinds end in
 * `Tile`, which sets the colours, border and spoken label. A tap only calls the parent, and the
 * new selection then moves the row.
 */
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text, type TextProps, View } from 'react-native';
import {
  fontFamily,
  memberColorOf,
  memberPalette,
  memberSurface,
  radius,
  spacing,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import type { DayRailChip } from '@/time/recordForm/busy';
import { spokenDay } from '@/time/spokenDay';
import type { FormMembers } from '../members';
import { Choice } from '../pieces/Choice';
import { formStyles } from '../pieces/formStyles';

/**
 * With the gap, a day takes 58 points and a wide tile 82.
 */
const TILE = { width: 52, wide: 76, gap: 6 };
/** Keeps the day before the selected one visible. */
const LOOK_BACK = 60;

/**
 * Leading tiles use `label` as their React key, so it must differ between them.
 */
type RailTile = { label: string; spoken?: string; selected: boolean; onPress: () => void };

type Props = {
  chips: readonly DayRailChip[];
  selectedKey: string | null;
  members: FormMembers;
  onPick: (chip: DayRailChip) => void;
  disabled?: boolean;
  /** The form's margin, which the tiles scroll across. */
  gutter?: number;
  /** Tiles before today. */
  leading: readonly RailTile[];
  other: RailTile;
};

export function DayRail(props: Props) {
  const {
    chips,
    selectedKey,
    members,
    onPick,
    disabled,
    gutter = spacing.md,
    leading,
    other,
  } = props;
  const still = useMotionReduced();
  const rail = useRef<ComponentRef<typeof ScrollView>>(null);
  // The fourth day without leading tiles begins at 3 × 58 = 174, so the row scrolls to 114. With
  // one leading tile the limit below is 76: the first day gives 82 - 60 = 22 and becomes 0, the
  // second gives 80 and stays.
  const start = focusOf(props) - LOOK_BACK;
  // Before today there is no day to keep visible, only labels that must not be cut in two.
  const x = start < Math.max(widthOf(leading) - TILE.gap, 0) ? 0 : start;

  // Depends on the position, not on the selection, so a render that leaves `x` unchanged doesn't
  // pull the row back from where the user has scrolled it.
  useEffect(() => {
    rail.current?.scrollTo({ x, animated: !still });
  }, [x, still]);

  return (
    <ScrollView
      ref={rail}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={{ marginHorizontal: -gutter }}
      contentContainerStyle={[styles.rail, { paddingHorizontal: gutter }]}
    >
      {leading.map((tile) => (
        <WideTile
          key={tile.label}
          {...tile}
          text={tile.label.replace(' ', '\n')}
          disabled={disabled}
        />
      ))}
      {chips.map((chip) => (
        <DayTile
          key={chip.key}
          chip={chip}
          members={members}
          selected={chip.key === selectedKey}
          disabled={disabled}
          onPick={onPick}
        />
      ))}
      <WideTile {...other} text={other.label} disabled={disabled} />
    </ScrollView>
  );
}

/**
 * Counts the gap after each tile too, so the result is where the first day begins: 0, 82 or 164
 * for none, one or two tiles.
 */
const widthOf = (leading: Props['leading']) => leading.length * (TILE.wide + TILE.gap);

/** Where the selected tile begins. Without one, the list starts at today. */
function focusOf({ chips, selectedKey, leading, other }: Props): number {
  const isBeforeToday = leading.some(({ selected }) => selected);
  // The look-back makes this 0 negative, and the caller turns it into 0 again.
  if (isBeforeToday || (selectedKey === null && !other.selected)) return 0;
  const index = chips.findIndex(({ key }) => key === selectedKey);
  // A day that isn't on the rail belongs to the last tile, which follows all the chips.
  const position = index < 0 ? chips.length : index;
  return position * (TILE.width + TILE.gap) + widthOf(leading);
}

type DayProps = Pick<Props, 'members' | 'disabled' | 'onPick'> & {
  chip: DayRailChip;
  selected: boolean;
};

function DayTile({ chip, members, selected, disabled, onPick }: DayProps) {
  // The empty array makes `flatMap` skip an id that has no member, so no undefined name reaches
  // the spoken label.
  const busy = chip.busyIds.flatMap((id) => members.get(id)?.displayName ?? []);
  return (
    <Tile
      label={spokenDay(chip.wall, { isToday: chip.isToday, busy })}
      selected={selected}
      ringed={chip.isToday}
      disabled={disabled}
      onPress={() => onPick(chip)}
    >
      <TileText selected={selected} style={styles.weekday}>
        {chip.weekday}
      </TileText>
      <TileText selected={selected} style={styles.day}>
        {chip.day}
      </TileText>
      <View style={styles.dots}>
        {chip.busyIds.map((id) => (
          <View
            key={id}
            style={[
              styles.dot,
              { backgroundColor: memberSurface(memberColorOf(memberPalette, members, id)).fill },
            ]}
          />
        ))}
      </View>
    </Tile>
  );
}

/**
 * `text` is what is seen and `label` what is spoken by default. They differ for leading tiles,
 * where the first space becomes a line break.
 */
const WideTile = ({ text, ...tile }: RailTile & { text: string; disabled?: boolean }) => (
  <Tile {...tile} wide>
    <TileText selected={tile.selected} style={[formStyles.strong, styles.words]}>
      {text}
    </TileText>
  </Tile>
);

type TileProps = RailTile & {
  wide?: boolean;
  ringed?: boolean;
  disabled?: boolean;
  children: ReactNode;
};

function Tile({
  label,
  spoken = label,
  selected,
  onPress,
  wide,
  ringed,
  disabled,
  children,
}: TileProps) {
  const { ink, surface, separator } = useThemeColor();
  // The ring comes last in the style list, so today keeps its thicker border whether it is
  // selected or not.
  return (
    <Choice
      accessibilityLabel={spoken}
      selected={selected}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.tile,
        wide && styles.wide,
        // On the composer's glass, the surface colour alone would be invisible.
        { backgroundColor: selected ? ink : surface, borderColor: selected ? ink : separator },
        ringed && { borderWidth: 2, borderColor: ink },
      ]}
    >
      {children}
    </Choice>
  );
}

function TileText({ selected, style, children }: TextProps & { selected: boolean }) {
  const { label, labelContrast } = useThemeColor();
  // The tile's height is fixed, so text growth is capped. At 1.3 the two lines of a day take 38 ×
  // 1.3 = 49.4 points, and with dots and gaps 58.4 of the 74. The colour stands after `style` and
  // wins over it.
  return (
    <Text maxFontSizeMultiplier={1.3} style={[style, { color: selected ? labelContrast : label }]}>
      {children}
    </Text>
  );
}

/**
 * The row of dots has a height even when empty, so the numbers of free and busy days stay level.
 */
const styles = StyleSheet.create({
  rail: { gap: TILE.gap },
  tile: {
    width: TILE.width,
    height: 74,
    borderWidth: 1,
    borderRadius: radius.card,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  wide: { width: TILE.wide, paddingHorizontal: 6 },
  words: { textAlign: 'center' },
  weekday: { fontSize: 11, lineHeight: 14, fontFamily: fontFamily.textSemi, opacity: 0.8 },
  day: { fontSize: 20, lineHeight: 24, fontFamily: fontFamily.displaySemi },
  dots: { height: 5, flexDirection: 'row', gap: 2 },
  dot: { width: 5, height: 5, borderRadius: radius.full },
});
