import type { ComponentPropsWithRef } from 'react';
import { Text } from 'react-native';
import { sentences } from './sentences';
import { useNewsFirst } from './useNewsFirst';

/** A text that can get the screen reader's focus, such as a heading. It contains only text. */
export function TextWithNews({ ref: given, ...rest }: ComponentPropsWithRef<typeof Text>) {
  const { ref, news } = useNewsFirst(given);
  const words = rest.accessibilityLabel ?? [rest.children].flat().join('');
  return (
    <Text {...rest} {...(news && { accessibilityLabel: sentences([news, words]) })} ref={ref} />
  );
}
