import { Text, type TextProps } from 'react-native';
import type { TextVariant } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { heardAs } from './heardAs';
import { useSpoken } from './useSpoken';

type Props = TextProps & {
  variant?: TextVariant;
  /** Something went wrong. */
  isAlert?: boolean;
  children: string;
};

/** News on the screen: whoever listens hears it when it comes and whenever it changes. */
export function SpokenText({ variant, isAlert, ...rest }: Props) {
  const text = { ...heardAs(rest.children), ...useSpoken(rest.children, isAlert), ...rest };
  return variant ? <ThemedText variant={variant} {...text} /> : <Text {...text} />;
}
