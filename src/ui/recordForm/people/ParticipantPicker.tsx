/*
 * Shows the members as coloured circles that can be switched on and off, each with a badge that
 * grows when its member is selected. The parent owns the selection: a tap gives a short vibration
 * and reports the id, and the new set comes back as a prop. Dimming for a private record is
 * separate from selection and changes only how a circle looks.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {
  calmEnter,
  calmTiming,
  fontFamily,
  memberColorByKey,
  memberPalette,
  memberSurface,
  radius,
  spacing,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import { CheckIcon } from '@/design/icons';
import { firstCharacter } from '@/ui/firstCharacter';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import type { FormMember, FormMembers } from '../members';

/** 40 and 18 % opacity, as the last digits of a colour: the fill fades, but never its letter. */
const OFF = '66';
/**
 * Hex 2E is 46 of 255, about 18 %, and 66 is 102 of 255, or 40 %. Appending them needs a fill
 * written with six hex digits.
 */
const DIMMED = '2E';

const TILE = 64;
/**
 * Multiplied by the position, so the first three tiles pass 0, 40 and 80 to their entrance.
 */
const ENTER_STEP_MS = 40;
/**
 * `Never` lets the badge animate even when the system asks for reduced motion, unlike the entrance
 * of the tiles, which is then left out.
 */
const GROWING = { ...calmTiming, reduceMotion: ReduceMotion.Never };

type Props = {
  members: FormMembers;
  selected: ReadonlySet<string>;
  onToggle: (memberId: string) => void;
  disabled?: boolean;
  /** Dims everybody but `keepId`; they can still be tapped. */
  onlyMine?: boolean;
  /**
   * Without an id, a private record dims everybody.
   */
  keepId?: string | null;
};

export function ParticipantPicker({
  members,
  selected,
  onToggle,
  disabled = false,
  onlyMine = false,
  keepId,
}: Props) {
  if (members.size === 0) return null;

  // A map yields its values in insertion order, which sets both the order of the tiles and their
  // entrance.
  return (
    <View style={styles.tiles}>
      {[...members.values()].map((member, position) => (
        <ParticipantTile
          key={member.id}
          member={member}
          position={position}
          on={selected.has(member.id)}
          dimmed={onlyMine && member.id !== keepId}
          disabled={disabled}
          onToggle={onToggle}
        />
      ))}
    </View>
  );
}

type TileProps = Pick<Props, 'onToggle' | 'disabled'> & {
  member: FormMember;
  position: number;
  on: boolean;
  dimmed: boolean;
};

function ParticipantTile({ member, position, on, dimmed, disabled, onToggle }: TileProps) {
  const still = useMotionReduced();
  const palette = useThemeColor();
  const { fill, ink } = memberSurface(memberColorByKey(memberPalette, member.colorKey));
  // Dimming goes before selection: a selected member other than `keepId` fades to 18 % on a
  // private record but still has the badge. The empty string leaves the colour at full strength.
  const fade = dimmed ? DIMMED : on ? '' : OFF;
  // The page shows through a faded colour, so its letter has the page's text colour.
  const letter = fade ? palette.label : ink;

  return (
    <Animated.View entering={still ? undefined : calmEnter(position * ENTER_STEP_MS)}>
      <PressScale
        accessibilityRole="button"
        accessibilityLabel={member.displayName}
        aria-selected={on}
        disabled={disabled}
        onPress={() => {
          // `PressScale` has a `haptic` prop, but it isn't set here: the feedback comes from this
          // call.
          haptics.selection();
          onToggle(member.id);
        }}
        style={styles.tile}
      >
        <View>
          <View style={[styles.avatar, { backgroundColor: fill + fade }]}>
            <Text allowFontScaling={false} style={[styles.initial, { color: letter }]}>
              {firstCharacter(member.displayName)}
            </Text>
          </View>
          <CheckBadge on={on} />
        </View>
        <ThemedText
          variant="caption"
          // Only names of several words wrap: a long word is better cut short than broken in two.
          numberOfLines={/[ -]/.test(member.displayName) ? 2 : 1}
          style={[
            styles.name,
            on
              ? { color: palette.label, fontFamily: fontFamily.textSemi }
              : { color: palette.secondaryLabel },
          ]}
        >
          {member.displayName}
        </ThemedText>
      </PressScale>
    </Animated.View>
  );
}

function CheckBadge({ on }: { on: boolean }) {
  const { ink, background, labelContrast } = useThemeColor();
  const target = on ? 1 : 0;
  // Starts at the target, so members already selected show their badge at once and only later
  // changes animate.
  const size = useSharedValue(target);
  useEffect(() => size.set(withTiming(target, GROWING)), [size, target]);
  // Opacity is capped at 1, so a size beyond that would affect the scale alone.
  const growStyle = useAnimatedStyle(() => ({
    opacity: Math.min(1, size.get()),
    transform: [{ scale: size.get() }],
  }));

  return (
    <Animated.View
      style={[styles.badge, { backgroundColor: ink, borderColor: background }, growStyle]}
    >
      <CheckIcon size={14} color={labelContrast} />
    </Animated.View>
  );
}

/**
 * `as const` keeps `'center'` a literal type, which the style properties require.
 */
const circle = (size: number) =>
  ({
    width: size,
    height: size,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  }) as const;

/**
 * The badge ignores touches, so a tap on it reaches the tile. A name is wider than its tile by
 * exactly one gap, half on each side, so neighbouring names can meet but not overlap.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: { width: TILE, alignItems: 'center', gap: 6 },
  avatar: circle(58),
  initial: { fontSize: 20, lineHeight: 26, fontFamily: fontFamily.display },
  badge: {
    ...circle(24),
    position: 'absolute',
    right: -2,
    bottom: -2,
    borderWidth: 2,
    pointerEvents: 'none',
  },
  // «Константин» needs the gaps beside its circle.
  name: { width: TILE + spacing.sm, textAlign: 'center' },
});
