import { Text, type TextInstance, type TextProps } from 'react-native';
import type { TextVariant } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { heardAs } from './heardAs';
import { useReadFirst } from './useReadFirst';

type Props = TextProps & { variant?: TextVariant; arrival?: number };

/** The first text of what replaces a pressed button: the screen reader continues here. */
export function ReadFirst({ variant, arrival, ...rest }: Props) {
  const text = {
    ref: useReadFirst<TextInstance>(undefined, arrival),
    ...rest,
    ...heardAs(rest.accessibilityLabel ?? rest.children),
  };
  return variant ? <ThemedText variant={variant} {...text} /> : <Text {...text} />;
}
