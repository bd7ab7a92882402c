import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { Dot } from './PersonDot';

export type Person = { name: string; color: string };

type Props = { people: readonly Person[]; max?: number; size?: number };

/**
 * Shows whose record it is. Screen readers get the names from `spokenRecord`. If only one person is
 * left over, they still get a dot, since «+1» would take the same room.
 */
export function PeopleMark({ people, max = 2, size = 24 }: Props) {
  const palette = useThemeColor();
  if (people.length === 0) return null;

  const shown = people.length === max + 1 ? people : people.slice(0, max);
  const left = people.length - shown.length;

  return (
    <View style={styles.stack}>
      {shown.map((person, index) => (
        <Dot
          // biome-ignore lint/suspicious/noArrayIndexKey: two people may share a name and a colour, and dots hold no state.
          key={index}
          name={person.name}
          color={person.color}
          size={size}
          style={index > 0 && styles.overlap}
        />
      ))}
      {left > 0 && (
        // The tint is translucent: without the surface below it, the last dot would show through.
        <View
          aria-hidden
          style={[styles.rest, styles.overlap, { backgroundColor: palette.surface }]}
        >
          <Text
            allowFontScaling={false}
            style={[
              styles.count,
              { width: size, height: size, lineHeight: size },
              { color: palette.secondaryLabel, backgroundColor: palette.track },
            ]}
          >
            {`+${left}`}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { flexDirection: 'row', flexShrink: 0 },
  overlap: { marginLeft: -6 },
  rest: { borderRadius: radius.full },
  count: {
    borderRadius: radius.full,
    textAlign: 'center',
    fontFamily: fontFamily.textBold,
    fontSize: 11,
  },
});
