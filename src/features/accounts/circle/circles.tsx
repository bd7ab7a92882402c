/*
 * Draws the round places of a family row: a member, a person who was invited but hasn't joined,
 * and the button that adds somebody. The first two wrap their circle in Place, which fades it in,
 * adds the Caption and gives the screen reader one combined label. AddCircle has to be pressable,
 * so it uses PressScale with the same place style and Caption instead. No state is held here: the
 * parent decides who is shown and whether the add button is open.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import type { FamilyMember } from '@/contracts/members';
import {
  fontFamily,
  memberColorByKey,
  memberPalette,
  radius,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import { PlusIcon } from '@/design/icons';
import { firstCharacter } from '@/ui/firstCharacter';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { PersonDot } from '@/ui/records/PersonDot';

/**
 * Also sets the narrowest place: 56 + 4 = 60 wide, which leaves exactly 56 for the circle after
 * the 2 of padding on either side. A change here therefore keeps circles and places in proportion.
 */
const SIZE = 56;

export function MemberCircle({ member, isOwn }: { member: FamilyMember; isOwn: boolean }) {
  const { displayName, colorKey, role } = member;
  // Being the viewer's own circle wins over being a child, so a child sees «это ты» on their own.
  // For another adult this is false, which becomes undefined below because Place takes a string or
  // nothing.
  const note = isOwn ? 'это ты' : role === 'CHILD' && 'ребёнок';
  return (
    <Place name={displayName} note={note || undefined}>
      <PersonDot name={displayName} color={memberColorByKey(memberPalette, colorKey)} size={SIZE} />
    </Place>
  );
}

/** Somebody who was sent an invite and hasn't joined yet. */
export function WaitingCircle({ label }: { label: string }) {
  const { chevron, secondaryLabel } = useThemeColor();
  return (
    <Place name={label} note="ждём">
      <View style={[styles.ring, { borderColor: chevron }]}>
        <Text maxFontSizeMultiplier={1.2} style={[styles.letter, { color: secondaryLabel }]}>
          {firstCharacter(label)}
        </Text>
      </View>
    </Place>
  );
}

type PlaceProps = { name: string; note?: string; children: ReactNode };

/**
 * With accessible set, the circle and both lines of text are read as one element, for example
 * «Мама, ждём». Without it the letter in a waiting circle would be read separately from the name.
 */
function Place({ name, note, children }: PlaceProps) {
  const still = useMotionReduced();
  return (
    <Animated.View
      accessible
      accessibilityLabel={note ? `${name}, ${note}` : name}
      entering={still ? undefined : FadeIn.duration(220)}
      style={styles.place}
    >
      {children}
      <Caption name={name} note={note} />
    </Animated.View>
  );
}

function Caption({ name, note }: Omit<PlaceProps, 'children'>) {
  const { label } = useThemeColor();
  return (
    <View style={styles.caption}>
      <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[styles.name, { color: label }]}>
        {name}
      </Text>
      {note && (
        <ThemedText variant="caption" numberOfLines={1}>
          {note}
        </ThemedText>
      )}
    </View>
  );
}

/**
 * An open button fills its ring with ink, so the plus has to switch to labelContrast to stay
 * visible. aria-expanded tells the screen reader the same state.
 */
export function AddCircle({ isOpen, onPress }: { isOpen: boolean; onPress: () => void }) {
  const { ink, label, labelContrast, chevron } = useThemeColor();
  return (
    <PressScale
      to={0.94}
      haptic
      accessibilityRole="button"
      accessibilityLabel="Добавить в семью взрослого или ребёнка"
      aria-expanded={isOpen}
      onPress={onPress}
      style={styles.place}
    >
      <View
        style={[
          styles.ring,
          isOpen ? { backgroundColor: ink, borderColor: ink } : { borderColor: chevron },
        ]}
      >
        <PlusIcon size={22} color={isOpen ? labelContrast : label} />
      </View>
      <Caption name="Добавить" />
    </PressScale>
  );
}

const styles = StyleSheet.create({
  // On a narrow phone fewer circles fit in a row, but they never overlap.
  place: { width: '20%', minWidth: SIZE + 4, alignItems: 'center', gap: 6, paddingHorizontal: 2 },
  ring: {
    width: SIZE,
    height: SIZE,
    borderRadius: radius.full,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    alignItems: 'center',
    justifyContent: 'center',
  },
  letter: { fontSize: 22, lineHeight: 28, fontFamily: fontFamily.textSemi },
  caption: { maxWidth: '100%', alignItems: 'center' },
  name: { fontSize: 11.5, lineHeight: 16, fontFamily: fontFamily.textSemi },
});
