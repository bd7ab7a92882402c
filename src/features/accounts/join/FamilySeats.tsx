/*
 * Draws the family as a row of round seats that arrive one after another, with the new member's
 * larger seat at the end. FamilySeats splits the family into shown and hidden members and picks
 * the layout from the family's size and the window's width. Each seat then gets an index, which
 * sets when its entrance starts. Screen readers get one label for the whole group, and it names
 * the hidden members as well.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { Family, FamilyMember } from '@/contracts/members';
import {
  fontFamily,
  memberColorByKey,
  memberPalette,
  memberSurface,
  radius,
  useThemeColor,
} from '@/design';
import { firstCharacter } from '@/ui/firstCharacter';
import { Appear } from '@/ui/screen/Appear';
import { useArrival } from '../stage';
import { Confetti } from '../status';

/** More members don't fit next to each other. */
const SHOWN = 5;
/** In a narrower window names are smaller, so that «Константин» fits on a phone 360 points wide. */
const ROOMY = 390;
/** In a narrower window a large family gets two rows, because one would cut off most names. */
const ONE_ROW = 360;
/**
 * Counts the new member, too. A family of six has five others, so nobody is hidden yet; from seven
 * on, the row ends with a "+1" or higher before one's own seat.
 */
const LARGE = 6;
/**
 * The row limits in the styles are built from this width. 3 * 74 + 10 = 232 holds three seats but
 * not a fourth, which splits six people into 3 + 3. With a "+N" seat there are seven, and 4 * 74 +
 * 5 = 301 splits them into 4 + 3.
 */
const SEAT = 74;

/** The family's members side by side. The new member appears last. */
export function FamilySeats({ member, family }: { member: FamilyMember; family: Family }) {
  // The member is taken out by id and drawn separately, which puts their seat last wherever the
  // family's list has them.
  const others = family.members.filter(({ id }) => id !== member.id);
  const shown = others.slice(0, SHOWN);
  // In a family of nine there are eight others: five are shown and the last circle says "+3".
  const hidden = others.length - shown.length;
  const { width } = useWindowDimensions();
  const isLarge = family.members.length >= LARGE;
  const isTwoRows = isLarge && width < ONE_ROW;
  // A large family needs the smaller names in a wide window as well, because its seats have to
  // share the row.
  const isTight = isLarge || width < ROOMY;

  return (
    <View style={styles.hero}>
      <Confetti delay={700} spread={170} />
      <View
        accessible
        accessibilityLabel={together(others)}
        style={[styles.seats, isTwoRows && [styles.twoRows, hidden > 0 && styles.fourInRow]]}
      >
        {shown.map((other, index) => (
          <Seat key={other.id} member={other} index={index} isTight={isTight} />
        ))}
        {hidden > 0 && <MoreSeat count={hidden} index={shown.length} />}
        <Seat member={member} index={shown.length + 1} isTight={isTight} isOwn />
      </View>
    </View>
  );
}

/** «В семье: Анна, Лев, ты» */
const together = (others: readonly FamilyMember[]) =>
  `В семье: ${[...others.map(({ displayName }) => displayName), 'ты'].join(', ')}`;

/** Only the first name fits. Cutting «Константин Александрович» would shorten «Константин», too. */
const firstName = (name: string) => name.trim().split(' ')[0];

type SeatProps = { member: FamilyMember; index: number; isTight: boolean; isOwn?: boolean };

function Seat({ member, index, isTight, isOwn = false }: SeatProps) {
  const { ink: ownRing, label, secondaryLabel } = useThemeColor();
  const { fill, ink } = memberSurface(memberColorByKey(memberPalette, member.colorKey));
  // One's own seat waits an extra 220, so it lands after a pause. With three others, their delays
  // are 200, 310 and 420. The own seat has index 4, because the place of "+N" is counted even when
  // it is absent, and starts at 200 + 440 + 220 = 860.
  const enterStyle = useSitDown(200 + index * 110 + (isOwn ? 220 : 0));

  return (
    <Animated.View style={[styles.seat, isOwn && styles.ownSeat, enterStyle]}>
      <View
        aria-hidden
        style={[styles.ring, isOwn ? [styles.ownRing, { borderColor: ownRing }] : styles.otherRing]}
      >
        <View style={[styles.circle, isOwn && styles.ownCircle, { backgroundColor: fill }]}>
          <Text
            maxFontSizeMultiplier={1.2}
            style={[styles.letter, isOwn && styles.ownLetter, { color: ink }]}
          >
            {firstCharacter(member.displayName).toUpperCase()}
          </Text>
        </View>
      </View>
      <Text
        numberOfLines={1}
        style={[
          styles.name,
          isTight && styles.smallName,
          { color: isOwn ? label : secondaryLabel },
        ]}
      >
        {isOwn ? 'Ты' : firstName(member.displayName)}
      </Text>
    </Animated.View>
  );
}

/** Drops in from above and grows to its full size. */
function useSitDown(delay: number) {
  const progress = useArrival(delay);
  // Opacity runs at double speed, so the seat is solid halfway through, when it is still 7 points
  // too high and at 0.7 of its size. The cap at 1 covers the second half.
  return useAnimatedStyle(() => ({
    opacity: Math.min(1, 2 * progress.get()),
    transform: [{ translateY: -14 * (1 - progress.get()) }, { scale: 0.4 + 0.6 * progress.get() }],
  }));
}

/**
 * Stands for the members who didn't fit. It has the same transparent ring as the others, so its
 * circle lines up with theirs, but no name below.
 */
function MoreSeat({ count, index }: { count: number; index: number }) {
  const { sage, label } = useThemeColor();
  return (
    <Appear index={index + 3} style={styles.seat}>
      <View style={[styles.ring, styles.otherRing]}>
        <View style={[styles.circle, { backgroundColor: sage }]}>
          <Text maxFontSizeMultiplier={1.2} style={[styles.letter, { color: label }]}>
            +{count}
          </Text>
        </View>
      </View>
    </Appear>
  );
}

/**
 * Both kinds of ring are 60 high, so the names stay on one line although one's own circle is 52
 * and the others' are 44.
 */
const styles = StyleSheet.create({
  hero: { minHeight: 120, justifyContent: 'center' },
  seats: { flexDirection: 'row', justifyContent: 'center', marginHorizontal: -12 },
  twoRows: { flexWrap: 'wrap', rowGap: 8, alignSelf: 'center', maxWidth: 3 * SEAT + 10 },
  fourInRow: { maxWidth: 4 * SEAT + 5 },
  // A full row's seats are narrower than their rings, but only one's own ring is visible.
  seat: { flexShrink: 1, width: SEAT, alignItems: 'center', gap: 4 },
  ownSeat: { flexShrink: 0, width: 60 },
  ring: {
    borderWidth: 2.5,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  otherRing: { width: 52, height: 60, borderColor: 'transparent' },
  ownRing: { width: 60, height: 60 },
  circle: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ownCircle: { width: 52, height: 52 },
  letter: { fontSize: 16, lineHeight: 20, fontFamily: fontFamily.textHeavy },
  ownLetter: { fontSize: 19, lineHeight: 24 },
  name: {
    maxWidth: '100%',
    paddingHorizontal: 1,
    fontSize: 11,
    lineHeight: 14,
    letterSpacing: -0.2,
    fontFamily: fontFamily.textSemi,
  },
  smallName: { fontSize: 10, letterSpacing: -0.5 },
});
