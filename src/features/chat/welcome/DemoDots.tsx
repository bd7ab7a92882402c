/*
 * Draws a row of dots, one for each welcome demo, with the current one wider and in the accent
 * colour. It keeps no state: a tap reports the dot's index through onChoose, and the new look
 * comes back through current.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useAccentOnInk } from '../messages/useAccentOnInk';
import { WELCOME_DEMOS } from '../model/suggestions';

/**
 * Both numbers are positions in WELCOME_DEMOS, the list that useTypedDemo steps through, so the
 * dots and the typed phrases must keep the same order.
 */
type Props = { current: number; onChoose: (index: number) => void };

export function DemoDots({ current, onChoose }: Props) {
  const { labelContrast } = useThemeColor();
  const accent = useAccentOnInk();
  const glide = useKitLayout();

  return (
    <View accessibilityRole="tablist" style={styles.dots}>
      {WELCOME_DEMOS.map(({ phrase }, index) => (
        <PressScale
          key={phrase}
          // They are so close together that quick taps on two of them would count as a double tap.
          repeats
          accessibilityRole="tab"
          accessibilityLabel={`Пример ${index + 1}`}
          aria-selected={index === current}
          onPress={() => onChoose(index)}
          style={styles.touch}
        >
          <Animated.View
            layout={glide}
            style={[
              styles.dot,
              index === current
                ? { width: 18, backgroundColor: accent }
                : { opacity: 0.3, backgroundColor: labelContrast },
            ]}
          />
        </PressScale>
      ))}
    </View>
  );
}

/**
 * A plain dot is 6 wide but takes touches over 8 + 6 + 8 = 22. The row's margin of -8 cancels the
 * outer padding, so the dots line up with the edge of the card's content.
 */
const styles = StyleSheet.create({
  dots: { flexDirection: 'row', margin: -8 },
  /** Padding, because margins that overlap a neighbour would take its touches. */
  touch: { padding: 8 },
  dot: { width: 6, height: 6, borderRadius: radius.full },
});
