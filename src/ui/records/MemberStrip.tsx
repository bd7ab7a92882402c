import { type StyleProp, View, type ViewStyle } from 'react-native';

type Props = { colors: readonly string[]; vertical?: boolean; style?: StyleProp<ViewStyle> };

/** Whose a record is, as equal stripes of colour. The words around it say it too. */
export function MemberStrip({ colors, vertical = false, style }: Props) {
  // A month holds a hundred strips, and most records are one person's.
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
