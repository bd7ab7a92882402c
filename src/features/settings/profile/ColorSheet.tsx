import { StyleSheet, View } from 'react-native';
import { memberPalette, memberSurface, radius, shadows, spacing, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';

type Props = {
  visible: boolean;
  onClose: () => void;
  currentKey: number;
  onPick: (colorKey: number) => void;
  busy: boolean;
  error: string | null;
};

export function ColorSheet({ visible, onClose, currentKey, onPick, busy, error }: Props) {
  const { ink } = useThemeColor();
  return (
    <Sheet visible={visible} title="Мой цвет в календаре" onClose={onClose}>
      <View style={[styles.grid, busy && styles.busy]}>
        {memberPalette.map((color, key) => {
          const isCurrent = key === currentKey;
          return (
            <PressScale
              key={color}
              haptic
              accessibilityRole="button"
              accessibilityLabel={`Цвет ${key + 1}`}
              aria-selected={isCurrent}
              disabled={busy}
              onPress={() => onPick(key)}
              style={[styles.ring, { borderColor: isCurrent ? ink : 'transparent' }]}
            >
              <View
                style={[
                  styles.swatch,
                  { backgroundColor: memberSurface(color).fill },
                  isCurrent && shadows.card,
                ]}
              />
            </PressScale>
          );
        })}
      </View>
      {error && <SheetCaption danger>{error}</SheetCaption>}
      <SheetCaption>
        Цвет помечает тебя в календаре семьи: точки у дней, полосы на карточках, аватар.
      </SheetCaption>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: spacing.sm },
  busy: { opacity: 0.5 },
  ring: {
    flexBasis: '20%',
    maxWidth: 60,
    aspectRatio: 1,
    padding: 4,
    borderWidth: 2.5,
    borderRadius: 20,
    borderCurve: 'continuous',
  },
  swatch: { flex: 1, borderRadius: radius.md, borderCurve: 'continuous' },
});
