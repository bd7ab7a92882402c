import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Appear } from '@/ui/screen/Appear';
import { InkSwitch } from '@/ui/tasks/InkSwitch';
import { typesetSmall } from '@/ui/typeset';

type Props = { value: boolean; onChange: (reduceMotion: boolean) => void };

export function MotionToggle({ value, onChange }: Props) {
  const { surface } = useThemeColor();
  return (
    <Appear index={5} style={[styles.card, { backgroundColor: surface }]}>
      <View style={styles.texts}>
        <ThemedText variant="bodyMedium">Меньше движения</ThemedText>
        <ThemedText variant="subhead">
          {typesetSmall('Без анимаций неба, маскота и списков')}
        </ThemedText>
      </View>
      <InkSwitch value={value} onValueChange={onChange} accessibilityLabel="Меньше движения" />
    </Appear>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: spacing.md,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  texts: { flex: 1, minWidth: 0 },
});
