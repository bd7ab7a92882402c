/*
 * Draws the consent row: a check box beside a sentence with links to two documents. The parent
 * owns the value. The box and the sentence share one `toggle`, which only asks the parent for the
 * opposite value, and the new `checked` then drives the motion of the tick. On the entry stage the
 * row is bare, elsewhere it is a card.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { CONSENT_DOCUMENT_URL, PRIVACY_POLICY_URL } from '@/contracts/constants';
import { calmTiming, fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { useLevel } from '@/ui/motion/useLevel';
import { pressBySpace } from '@/ui/pressBySpace';
import { DocumentLink } from '@/ui/primitives/DocumentLink';
import { haptics } from '@/ui/primitives/haptics';
import { Press, useOnePress } from '@/ui/primitives/Press';
import { useEntryStage } from '@/ui/stage/EntryStageTheme';
import { useOnChange } from '@/ui/useOnChange';

type Props = { checked: boolean; onToggle: (checked: boolean) => void };

export function ConsentCheckbox({ checked, onToggle }: Props) {
  const { secondaryLabel, surface, accentContrast } = useThemeColor();
  const isOnStage = useEntryStage();
  const { boxStyle, tickStyle } = useTickMotion(checked);

  // Changes nothing here: if the parent doesn't pass a new `checked`, the box stays as it was.
  const toggle = () => {
    haptics.selection();
    onToggle(!checked);
  };
  const toggleByText = useOnePress(toggle);

  return (
    <View
      style={[styles.row, isOnStage ? styles.bare : [styles.card, { backgroundColor: surface }]]}
    >
      <Press
        accessibilityRole="checkbox"
        aria-checked={checked}
        accessibilityLabel="Мне исполнилось 18 лет, даю согласие на обработку персональных данных"
        hitSlop={12}
        onPress={toggle}
        {...pressBySpace(toggle)}
        style={styles.place}
      >
        <Animated.View style={[styles.box, boxStyle]}>
          <Animated.View style={tickStyle}>
            <CheckIcon size={15} color={accentContrast} />
          </Animated.View>
        </Animated.View>
      </Press>
      <Text
        // Only for touch. The check box says this text, so screen readers stop only at the links.
        accessible={false}
        accessibilityRole="text"
        onPress={toggleByText}
        style={[styles.text, { color: secondaryLabel }]}
      >
        Мне исполнилось 18 лет. Даю согласие оператору «Тамиро» на обработку моих персональных
        данных на условиях{' '}
        <DocumentLink title="полного текста согласия" url={CONSENT_DOCUMENT_URL} /> и{'\u00A0'}
        <DocumentLink title="Политики" url={PRIVACY_POLICY_URL} />.
      </Text>
    </View>
  );
}

/**
 * Combines two values. `level` follows `checked` between 0 and 1 and sets the colours and the
 * tick, while `pop` only scales the box for a moment.
 */
function useTickMotion(checked: boolean) {
  const { chevron, surface, accent } = useThemeColor();
  const still = useMotionReduced();
  const level = useLevel(checked, 160);
  const pop = useSharedValue(1);

  useOnChange(checked, () => {
    // Only ticking the box makes it pop. With reduced motion `pop` stays at 1.
    if (!checked || still) return;
    // Grows to 1.18 in 100 ms, then must end at 1, or the box would stay enlarged.
    pop.set(withSequence(withTiming(1.18, { duration: 100 }), withTiming(1, calmTiming)));
  });

  // The values are read inside the animated styles, so the frames don't render the component
  // again. At a level of 0.5 the tick has an opacity of 0.5 and a scale of 0.4 + 0.6 × 0.5 = 0.7.
  return {
    boxStyle: useAnimatedStyle(() => ({
      borderColor: interpolateColor(level.get(), [0, 1], [chevron, accent]),
      backgroundColor: interpolateColor(level.get(), [0, 1], [surface, accent]),
      transform: [{ scale: pop.get() }],
    })),
    tickStyle: useAnimatedStyle(() => ({
      opacity: level.get(),
      transform: [{ scale: 0.4 + 0.6 * level.get() }],
    })),
  };
}

/**
 * The gap of 12 equals the box's `hitSlop`, so its press area ends where the sentence begins.
 * Inside its borders the box has 24 − 2 × 2 = 20, enough for the tick of 15.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  bare: { paddingVertical: 6 },
  card: { padding: 14, borderRadius: radius.card, borderCurve: 'continuous' },
  place: { alignSelf: 'flex-start', borderRadius: 8 },
  box: {
    width: 24,
    height: 24,
    borderWidth: 2,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 19, fontFamily: fontFamily.text },
});
