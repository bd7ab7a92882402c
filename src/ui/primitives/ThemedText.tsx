import type { ComponentPropsWithRef } from 'react';
import { Text } from 'react-native';
import { type TextVariant, text, useThemeColor } from '@/design';
import { heardAs } from '@/ui/spoken/heardAs';

type Props = ComponentPropsWithRef<typeof Text> & { variant?: TextVariant };

const QUIET: Partial<Record<TextVariant, 'secondaryLabel' | 'tertiaryLabel'>> = {
  subhead: 'secondaryLabel',
  eyebrow: 'secondaryLabel',
  caption: 'tertiaryLabel',
};

export function ThemedText({ variant = 'body', style, ...rest }: Props) {
  const palette = useThemeColor();
  const color = palette[QUIET[variant] ?? 'label'];
  return <Text {...heardAs(rest.children)} {...rest} style={[text[variant], { color }, style]} />;
}
