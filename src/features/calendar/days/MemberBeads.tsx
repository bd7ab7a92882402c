/*
 * Draws a row of small round beads in people's colours, each overlapping the one before, with a
 * «+N» text for those beyond the limit.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, memberSurface, radius, useThemeColor } from '@/design';
import type { EntryPerson } from '@/ui/records/entryPeople';

/**
 * Share of a bead's full width, border included, that the next bead covers.
 */
const OVERLAP = 0.32;

type Props = {
  people: readonly EntryPerson[];
  /** Colour of the single bead for a record without people. */
  fallback: string;
  /**
   * Diameter of the coloured part in the default case; the ring is added outside it.
   */
  size?: number;
  max?: number;
  /**
   * Without it, the border takes the surface colour, which parts the overlapping beads.
   */
  ring?: string;
  extraColor?: string;
  isFaded?: boolean;
};

/** Overlapping beads for the people who are busy. Screen readers rely on the texts around them. */
export function MemberBeads(props: Props) {
  const { people, fallback, size = 12, max = 3, ring, extraColor, isFaded } = props;
  const palette = useThemeColor();
  // The count after the beads uses `people`, not this list: five people with `max` 3 give three
  // beads and «+2».
  const beads = people.length === 0 ? [{ id: '', color: fallback }] : people.slice(0, max);
  const borderWidth = size >= 16 ? 2 : 1.5;
  // React Native draws a border inside the width, so both sides are added to keep the fill at
  // `size`. For size 7 the border is 1.5 and the width 10, and later beads move left by 3.2.
  const width = size + 2 * borderWidth;
  const shape = { width, height: width, borderWidth, borderColor: ring ?? palette.surface };

  return (
    <View aria-hidden style={styles.row}>
      {beads.map(({ id, color }, index) => (
        <View
          key={id}
          style={[
            styles.bead,
            shape,
            isFaded && styles.faded,
            {
              backgroundColor: memberSurface(color).fill,
              marginLeft: index > 0 ? -OVERLAP * width : 0,
              zIndex: beads.length - index,
            },
          ]}
        />
      ))}
      {people.length > max && (
        <Text
          allowFontScaling={false}
          style={[styles.extra, { color: extraColor ?? palette.secondaryLabel }]}
        >
          {`+${people.length - max}`}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  bead: { borderRadius: radius.full },
  faded: { opacity: 0.55 },
  extra: { marginLeft: 3, fontFamily: fontFamily.textSemi, fontSize: 11, lineHeight: 11 },
});
