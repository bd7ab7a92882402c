/*
 * A small button that flips a record between private and visible to the family. The parent holds
 * the value: a press sends the opposite one, and the icon, colours, short label and spoken name
 * all follow from the prop that returns.
 */
import { StyleSheet, Text } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { LockIcon, LockOpenIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';

type Props = { onlyMine: boolean; onChange: (onlyMine: boolean) => void };

export function VisibilityPill({ onlyMine, onChange }: Props) {
  const palette = useThemeColor();
  const still = useMotionReduced();
  const color = onlyMine ? palette.labelContrast : palette.secondaryLabel;
  const Icon = onlyMine ? LockIcon : LockOpenIcon;
  const label = onlyMine ? 'Только я' : 'Семья';
  const name = onlyMine ? 'Видно только мне' : 'Видно всей семье';
  // Spread after the accessibility props, so whatever it returns wins over them where both set the
  // same one.
  const spoken = useSpokenChange(name);

  // The face is keyed by its label, so a change mounts a new one and the fade plays again. With
  // reduced motion it is simply replaced.
  return (
    <PressScale
      to={0.94}
      haptic
      hitSlop={8}
      // Not a switch: «выключено» would contradict the label.
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityHint="Переключает, кому видна запись"
      onPress={() => onChange(!onlyMine)}
      {...spoken}
      style={[styles.pill, { backgroundColor: onlyMine ? palette.ink : palette.tabActiveFill }]}
    >
      <Animated.View
        key={label}
        entering={still ? undefined : FadeIn.duration(160)}
        style={styles.face}
      >
        <Icon size={12} color={color} />
        <Text style={[styles.label, { color }]}>{label}</Text>
      </Animated.View>
    </PressScale>
  );
}

/**
 * 28 points of height and a `hitSlop` of 8 above and below make a touch target of 44.
 */
const styles = StyleSheet.create({
  pill: {
    minHeight: 28,
    paddingHorizontal: 10,
    borderRadius: radius.full,
    justifyContent: 'center',
  },
  face: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  label: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
});
