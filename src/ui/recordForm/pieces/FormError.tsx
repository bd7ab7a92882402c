import { useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';

export function FormError({ message }: { message: string | null }) {
  const { danger } = useThemeColor();
  if (message === null) return null;
  return (
    <ThemedText variant="subhead" accessibilityLiveRegion="polite" style={{ color: danger }}>
      {message}
    </ThemedText>
  );
}
