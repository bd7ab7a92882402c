import type { Ref } from 'react';
import type { TextInstance } from 'react-native';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = { children: string; ref?: Ref<TextInstance> };

/** Shown as it is written: capitals are the caller's. */
export const CardSection = (props: Props) => (
  <ThemedText variant="eyebrow" accessibilityRole="header" {...props} />
);
