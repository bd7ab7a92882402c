/*
 * Shows a message in the theme's danger colour, and renders nothing while the message is null.
 */
import { useThemeColor } from '@/design';
import { SpokenText } from '@/ui/spoken/SpokenText';

export function FormError({ message }: { message: string | null }) {
  const { danger } = useThemeColor();
  if (message === null) return null;
  return (
    <SpokenText variant="subhead" style={{ color: danger }}>
      {message}
    </SpokenText>
  );
}
