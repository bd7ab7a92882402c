import { ThemedText } from '@/ui/primitives/ThemedText';

/** Shown as it is written: capitals are the caller's. */
export const CardSection = ({ children }: { children: string }) => (
  <ThemedText variant="eyebrow" accessibilityRole="header">
    {children}
  </ThemedText>
);
