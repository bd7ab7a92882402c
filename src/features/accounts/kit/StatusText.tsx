import type { StyleProp, TextStyle } from 'react-native';
import { useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useShowFormEnd } from '@/ui/screen/formScroll';

type Props = { danger?: boolean; style?: StyleProp<TextStyle>; children: string };

/** How it went, under the form. Screen readers say it as soon as it shows. */
export function StatusText({ danger = false, style, children }: Props) {
  const palette = useThemeColor();
  useShowFormEnd();
  return (
    <ThemedText
      variant="subhead"
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      style={[{ color: danger ? palette.danger : palette.label }, style]}
    >
      {children}
    </ThemedText>
  );
}
