/*
 * Lays out a demo's result as a filled chip, followed by outlined chips with icons for its
 * details. The chips pop in one after another, unless reduced motion is on. DemoCard mounts this
 * when typing ends and gives it a new key for each demo, which is what starts the entrances again.
 */
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmPop, fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { BellIcon, CartIcon, ClockIcon, NoteIcon, PersonIcon, RepeatIcon } from '@/design/icons';
import { useFades } from '@/ui/motion/useFades';
import { ThemedText } from '@/ui/primitives/ThemedText';
import type { WelcomeDemo } from '../model/suggestions';

/**
 * The keys are the kinds a demo's chip may have. A new kind needs an icon here, or the lookup
 * gives undefined and rendering the chip fails.
 */
const ICONS = {
  when: ClockIcon,
  who: PersonIcon,
  remind: BellIcon,
  repeat: RepeatIcon,
  buy: CartIcon,
  note: NoteIcon,
};

/** What Тамиро has understood of a demo's phrase, as chips. */
export function DemoResult({ demo, ink }: { demo: WelcomeDemo; ink: string }) {
  const { accent, accentContrast } = useThemeColor();
  const still = useMotionReduced();
  const fades = useFades(160, 140);
  // The result has place 0 and the details follow from 1, so calmPop gets 0, 90, 180 and so on.
  const popAt = (place: number) => (still ? undefined : calmPop(place * 90));

  return (
    <Animated.View {...fades} style={styles.row}>
      <Animated.View entering={popAt(0)} style={[styles.chip, { backgroundColor: accent }]}>
        <ThemedText style={[styles.label, styles.result, { color: accentContrast }]}>
          {demo.result}
        </ThemedText>
      </Animated.View>
      {demo.chips.map(({ kind, label }, index) => {
        // Labels serve as keys below, so two chips of one demo can't share a label.
        const Icon = ICONS[kind];
        return (
          <Animated.View
            key={label}
            entering={popAt(index + 1)}
            style={[styles.chip, { borderWidth: 1, borderColor: `${ink}33` }]}
          >
            <Icon size={14} color={ink} />
            <ThemedText style={[styles.label, { color: ink }]}>{label}</ThemedText>
          </Animated.View>
        );
      })}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderRadius: radius.full,
  },
  label: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textSemi },
  result: { fontFamily: fontFamily.textBold },
});
