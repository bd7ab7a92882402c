/*
 * Renders a card that says why messages aren't being processed and offers a button to the consent
 * settings. It takes no props and doesn't look up the consent itself, so the parent decides when
 * it appears and when it goes.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

/** Shown while Тамиро can't read new messages, because the member's consent is missing. */
export function ConsentNote() {
  // The warning colour is for the heading alone. The button only navigates and records no consent.
  const { surface, danger } = useThemeColor();
  return (
    <View style={[styles.card, { backgroundColor: surface }]}>
      <ThemedText variant="eyebrow" accessibilityRole="header" style={{ color: danger }}>
        ОБРАБОТКА СООБЩЕНИЙ ОСТАНОВЛЕНА
      </ThemedText>
      <ThemedText>
        Условия обработки обновились — нужно подтвердить согласие заново, иначе новые сообщения не
        разбираются.
      </ThemedText>
      <Button
        title="Подтвердить согласие"
        onPress={() => router.navigate(settingsRoutes.consent)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: spacing.md, gap: 12, borderRadius: radius.group, borderCurve: 'continuous' },
});
