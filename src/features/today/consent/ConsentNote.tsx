import { router } from 'expo-router';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

type Props = { revoked: boolean; style?: StyleProp<ViewStyle> };

/** Without the member's consent Тамиро reads nothing new: that must not go unnoticed. */
export const ConsentNote = ({ revoked, style }: Props) =>
  revoked && <ConsentRevokedBanner style={style} />;

function ConsentRevokedBanner({ style }: Pick<Props, 'style'>) {
  const { surface, danger } = useThemeColor();
  return (
    <View style={[styles.card, { backgroundColor: surface }, style]}>
      <ThemedText variant="eyebrow" accessibilityRole="header" style={{ color: danger }}>
        ОБРАБОТКА СООБЩЕНИЙ ОСТАНОВЛЕНА
      </ThemedText>
      <ThemedText>
        Условия обработки обновились — нужно подтвердить согласие заново, иначе новые сообщения не
        разбираются.
      </ThemedText>
      <Button title="Подтвердить согласие" onPress={() => router.push(settingsRoutes.consent)} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: spacing.md, gap: 12, borderRadius: radius.group, borderCurve: 'continuous' },
});
