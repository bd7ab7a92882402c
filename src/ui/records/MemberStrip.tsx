import { type StyleProp, View, type ViewStyle } from 'react-native';

type Props = { colors: readonly string[]; vertical?: boolean; style?: StyleProp<ViewStyle> };

/** Shows whose record it is, as equal stripes of colour. The text around it says so, too. */
export function MemberStrip({ colors, vertical = false, style }: Props) {
  // A month has a hundred strips, and most records belong to one person.
  if (colors.length === 1)
    return <View aria-hidden style={[{ backgroundColor: colors[0] }, style]} />;
  return (
    <View
      aria-hidden
      style={[{ flexDirection: vertical ? 'column' : 'row', overflow: 'hidden' }, style]}
    >
      {colors.map((color, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two members may share a colour, and stripes hold no state.
        <View key={index} style={{ flex: 1, backgroundColor: color }} />
      ))}
    </View>
  );
}
