import { View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import * as icons from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';

export const title = 'Иконки';

const { Glyph, ...drawn } = icons;

export default function Icons() {
  const palette = useThemeColor();
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.md }}>
      {Object.entries(drawn).map(([name, Icon]) => (
        <View key={name} style={{ width: '20%', alignItems: 'center', gap: spacing.xs }}>
          <Icon color={palette.ink} />
          <ThemedText variant="caption" numberOfLines={1} style={{ fontSize: 9 }}>
            {name.replace('Icon', '')}
          </ThemedText>
        </View>
      ))}
      <Glyph name="send" color={palette.accentText} />
      <Glyph name="check" color={palette.accentText} />
    </View>
  );
}
