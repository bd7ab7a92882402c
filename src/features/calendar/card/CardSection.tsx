import type { Ref } from 'react';
import type { TextInstance } from 'react-native';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = { children: string; ref?: Ref<TextInstance> };

/** Renders the text as it is: the caller writes the capitals. */
export const CardSection = (props: Props) => (
  <ThemedText variant="eyebrow" accessibilityRole="header" {...props} />
);
