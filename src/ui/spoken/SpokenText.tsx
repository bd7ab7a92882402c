import { Text, type TextProps } from 'react-native';
import type { TextVariant } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { heardAs } from './heardAs';
import { useSpoken } from './useSpoken';

type Props = TextProps & {
  variant?: TextVariant;
  /** The text is an error message. */
  isAlert?: boolean;
  children: string;
};

/** News on the screen: screen readers announce it when it appears and whenever it changes. */
export function SpokenText({ variant, isAlert, ...rest }: Props) {
  const text = { ...heardAs(rest.children), ...useSpoken(rest.children, isAlert), ...rest };
  return variant ? <ThemedText variant={variant} {...text} /> : <Text {...text} />;
}
