import { type StyleProp, View, type ViewStyle } from 'react-native';
import { memberSurface } from '@/design';

type Props = { colors: readonly string[]; vertical?: boolean; style?: StyleProp<ViewStyle> };

/** Shows whose record it is, as equal stripes of colour. The text around it says so, too. */
export function MemberStrip({ colors, vertical = false, style }: Props) {
  const fills = colors.map((color) => memberSurface(color).fill);
  // A month has a hundred strips, and most records belong to one person.
  if (fills.length === 1)
    return <View aria-hidden style={[{ backgroundColor: fills[0] }, style]} />;
  return (
    <View
      aria-hidden
      style={[{ flexDirection: vertical ? 'column' : 'row', overflow: 'hidden' }, style]}
    >
      {fills.map((fill, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two members may share a colour, and stripes hold no state.
        <View key={index} style={{ flex: 1, backgroundColor: fill }} />
      ))}
    </View>
  );
}
