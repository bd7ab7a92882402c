/*
 * Fills the focus card's shape with a fixed message for a day without plans.
 */
import { Text, View } from 'react-native';
import { shadows, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typesetSmall } from '@/ui/typeset';
import { cardStyles } from './FocusCard';

/**
 * Takes its padding, corners and type from the focus card's shared styles, so a change there shows
 * here too. It is a plain view and doesn't react to presses.
 */
export function FreeDayCard() {
  const { surface, label, secondaryLabel } = useThemeColor();
  return (
    <View style={[cardStyles.card, shadows.card, { backgroundColor: surface }]}>
      <Text style={[cardStyles.eyebrow, { color: secondaryLabel }]}>СЕГОДНЯ</Text>
      <Text style={[cardStyles.title, { color: label }]}>Планов нет</Text>
      <ThemedText variant="subhead">
        {typesetSmall('Спроси Тамиро внизу — голосом или текстом, запись появится здесь.')}
      </ThemedText>
    </View>
  );
}
