/*
 * Text in one of the design's variants, with the palette colour that goes with it. The caller's
 * style comes last and can change both, just as the caller's props win over those of heardAs.
 */
import type { ComponentPropsWithRef } from 'react';
import { Text } from 'react-native';
import { type TextVariant, text, useThemeColor } from '@/design';
import { heardAs } from '@/ui/spoken/heardAs';
import { TextWithNews } from '@/ui/spoken/TextWithNews';

type Props = ComponentPropsWithRef<typeof Text> & { variant?: TextVariant };

/**
 * A variant that isn't listed gets the plain `label` colour.
 */
const QUIET: Partial<Record<TextVariant, 'secondaryLabel' | 'tertiaryLabel'>> = {
  subhead: 'secondaryLabel',
  eyebrow: 'secondaryLabel',
  caption: 'tertiaryLabel',
};

export function ThemedText({ variant = 'body', style, ...rest }: Props) {
  const palette = useThemeColor();
  const color = palette[QUIET[variant] ?? 'label'];
  // Only a text with a ref can get the screen reader's focus.
  const Words = rest.ref ? TextWithNews : Text;
  return <Words {...heardAs(rest.children)} {...rest} style={[text[variant], { color }, style]} />;
}
