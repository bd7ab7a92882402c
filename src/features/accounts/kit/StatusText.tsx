import type { StyleProp, TextStyle } from 'react-native';
import { useThemeColor } from '@/design';
import { useShowFormEnd } from '@/ui/screen/formScroll';
import { SpokenText } from '@/ui/spoken/SpokenText';

type Props = { danger?: boolean; style?: StyleProp<TextStyle>; children: string };

/** The result of an action, shown under the form. Screen readers announce it. */
export function StatusText({ danger = false, style, children }: Props) {
  const palette = useThemeColor();
  useShowFormEnd();
  return (
    <SpokenText
      variant="subhead"
      isAlert={danger}
      style={[{ color: danger ? palette.danger : palette.label }, style]}
    >
      {children}
    </SpokenText>
  );
}
