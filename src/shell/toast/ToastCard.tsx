import { StyleSheet, Text, View } from 'react-native';
import type { ActionToast } from '@/data/stores/actionToast';
import { fontFamily, radius, shadows, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { typesetSmall } from '@/ui/typeset';

type Props = { toast: ActionToast; isBusy: boolean; onAction: () => void };

export function ToastCard({ toast: { text, action }, isBusy, onAction }: Props) {
  const palette = useThemeColor();
  return (
    <View
      style={[styles.card, { backgroundColor: palette.surface, borderColor: palette.glassRim }]}
    >
      <Text
        numberOfLines={4}
        style={[styles.text, { color: palette.label }, !action && styles.alone]}
      >
        {typesetSmall(text)}
      </Text>
      {action && (
        <Press
          accessibilityRole="button"
          accessibilityLabel={action.label}
          aria-busy={isBusy}
          disabled={isBusy}
          hitSlop={{ top: 8, bottom: 8, right: 8 }}
          onPress={onAction}
          style={[styles.button, { backgroundColor: palette.ink }, isBusy && styles.busy]}
        >
          <Text style={[styles.label, { color: palette.labelContrast }]}>{action.label}</Text>
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    minHeight: 52,
    paddingLeft: 16,
    paddingRight: 8,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: radius.xl,
    ...shadows.bar,
  },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
  /** The card's edge is closer on the button's side. */
  alone: { marginRight: 8 },
  button: { borderRadius: radius.card, paddingHorizontal: 14, paddingVertical: 8 },
  busy: { opacity: 0.6 },
  label: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
