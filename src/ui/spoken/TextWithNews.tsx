import type { ComponentPropsWithRef } from 'react';
import { Text } from 'react-native';
import { sentences } from './sentences';
import { useNewsFirst } from './useNewsFirst';

/** A text to which a screen reader may be taken, such as a heading. It holds nothing but words. */
export function TextWithNews({ ref: given, ...rest }: ComponentPropsWithRef<typeof Text>) {
  const { ref, news } = useNewsFirst(given);
  const words = rest.accessibilityLabel ?? [rest.children].flat().join('');
  return (
    <Text {...rest} {...(news && { accessibilityLabel: sentences([news, words]) })} ref={ref} />
  );
}
