import { StyleSheet, Text, View } from 'react-native';
import type { ActionToast } from '@/data/stores/actionToast';
import { fontFamily, radius, shadows, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { heardAs } from '@/ui/spoken/heardAs';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { typesetSmall } from '@/ui/typeset';

type Props = {
  toast: ActionToast;
  isBusy: boolean;
  onAction: () => void;
  /** Only for toasts that stay until they are closed. */
  onClose?: () => void;
};

export function ToastCard({ toast: { text, action }, isBusy, onAction, onClose }: Props) {
  const palette = useThemeColor();
  const words = {
    numberOfLines: 4,
    style: [styles.text, { color: palette.label }, !action && styles.alone],
    children: typesetSmall(text),
  };
  return (
    <View
      style={[
        styles.card,
        action ? styles.apart : styles.told,
        { backgroundColor: palette.surface, borderColor: palette.glassRim },
      ]}
    >
      {action && onClose ? (
        // The screen reader starts here. The buttons are its next stops.
        <ReadFirst
          {...words}
          accessible
          accessibilityLabel={`${text}. Можно ${action.label.toLowerCase()}`}
        />
      ) : (
        <Text {...words} {...heardAs(text)} />
      )}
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
      {onClose && (
        <Press
          accessibilityRole="button"
          accessibilityLabel="Закрыть"
          onPress={onClose}
          style={styles.close}
        />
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
  apart: { justifyContent: 'space-between' },
  /** Toasts without a button let touches through to the button that they may cover. */
  told: { pointerEvents: 'none' },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
  /** Makes up for the card's smaller padding on the side of the button. */
  alone: { marginRight: 8 },
  button: { borderRadius: radius.card, paddingHorizontal: 14, paddingVertical: 8 },
  busy: { opacity: 0.6 },
  /** For screen readers only, invisible: their last stop in the card. */
  close: { position: 'absolute', right: 0, top: 0, bottom: 0, width: 16 },
  label: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
