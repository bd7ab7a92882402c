/*
 * Shows people as chips that remove a person when tapped, followed by a star badge if the reward
 * is above one. PeopleRow finds the name and colour for each id, so PersonChip needs no member
 * map. A tap only reports the id through `onDrop`; the chip goes when the parent passes a shorter
 * list.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import {
  fontFamily,
  memberColorOf,
  memberPalette,
  memberSurface,
  radius,
  useThemeColor,
} from '@/design';
import { CloseIcon } from '@/design/icons';
import { firstCharacter } from '@/ui/firstCharacter';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { StarBadge } from '@/ui/rewards/StarBadge';

type Props = {
  /**
   * Member ids in the order of the chips. They are also the React keys, so they must not repeat.
   */
  people: string[];
  members: ReadonlyMap<string, FamilyMember>;
  stars: number;
  onDrop: (memberId: string) => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * An id that isn't in `members` still gets a chip, named «—», and can be dropped like the others.
 */
export function PeopleRow({ people, members, stars, onDrop, style }: Props) {
  return (
    <View style={[styles.row, style]}>
      {people.map((id) => (
        <PersonChip
          key={id}
          id={id}
          name={members.get(id)?.displayName ?? '—'}
          color={memberColorOf(memberPalette, members, id)}
          onDrop={onDrop}
        />
      ))}
      {/* «За 3 звезды» isn't in the title. One star is the usual reward. */}
      {stars > 1 && <StarBadge count={stars} spoken={starsLabel(stars)} />}
    </View>
  );
}

type ChipProps = { id: string; name: string; color: string; onDrop: Props['onDrop'] };

function PersonChip({ id, name, color, onDrop }: ChipProps) {
  const palette = useThemeColor();
  // `fill` and `ink` colour only the circle and its letter. The chip itself takes its colours from
  // the theme.
  const { fill, ink } = memberSurface(color);
  // The whole chip is the button, and the cross is just a sign. The touch area is 6 + 30 + 8 = 44
  // high, without making the row taller.
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={`Убрать: ${name}`}
      hitSlop={{ top: 6, bottom: 8 }}
      onPress={() => onDrop(id)}
      style={[styles.chip, { backgroundColor: palette.tabActiveFill }]}
    >
      <View style={[styles.avatar, { backgroundColor: fill }]}>
        <ThemedText maxFontSizeMultiplier={1.3} style={[styles.initial, { color: ink }]}>
          {firstCharacter(name)}
        </ThemedText>
      </View>
      <ThemedText
        variant="subhead"
        numberOfLines={1}
        style={[styles.name, { color: palette.label }]}
      >
        {name}
      </ThemedText>
      <CloseIcon size={11} color={palette.secondaryLabel} />
    </Press>
  );
}

/**
 * `maxWidth` on the chip and `flexShrink` on the name work together: a long name is cut, while the
 * circle and the cross keep their size.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  chip: {
    height: 30,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingLeft: 3,
    paddingRight: 9,
    borderRadius: radius.full,
  },
  avatar: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  initial: { fontSize: 12, lineHeight: 15, fontFamily: fontFamily.textBold },
  name: { flexShrink: 1 },
});
