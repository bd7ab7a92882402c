/*
 * Draws the calendar button and turns the running total of landings into a badge that soon
 * disappears. The badge shows the total minus the part already acknowledged, so landings close
 * together add up to one number. Each landing swells the button and restarts the timer that
 * acknowledges the total. The button also registers its own view as the target of the flights.
 */
import { use, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { createStore, useStore } from '@/data/stores/createStore';
import { calmTiming, fontFamily, radius, useThemeColor } from '@/design';
import { CalendarIcon } from '@/design/icons';
import { useFades } from '@/ui/motion/useFades';
import { SkyButton } from '@/ui/primitives/SkyButton';
import { openTab } from '@/ui/screen/openTab';
import { FlightsContext } from './CalendarFlightProvider';

const BADGE_MS = 1600;
const SWELL = { duration: 110, easing: Easing.out(Easing.quad) };
/**
 * Used when no provider is above, since `useStore` must be called on every render. It stays at 0,
 * so no badge appears.
 */
const NO_LANDINGS = createStore(0);

/** Opens the calendar. A badge counts the cards that have just been added to it. */
export function CalendarButton() {
  const { label } = useThemeColor();
  const flights = use(FlightsContext);
  const landed = useStore(flights?.landed ?? NO_LANDINGS);
  // Starts at the current total, so that landings from before this mount aren't counted again.
  const [acknowledged, setAcknowledged] = useState(landed);
  const scale = useSharedValue(1);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  useEffect(() => {
    if (landed === acknowledged) return;
    scale.set(withSequence(withTiming(1.18, SWELL), withTiming(1, calmTiming)));
    // A second landing within 1600 ms cancels this timer: the badge goes from +1 to +2, and both
    // are acknowledged together, 1600 ms after the second.
    const timer = setTimeout(() => setAcknowledged(landed), BADGE_MS);
    return () => clearTimeout(timer);
  }, [landed, acknowledged, scale]);

  // The measured view is outside the animated one, so the swelling doesn't change it. Without
  // `collapsable={false}`, Android could drop the native view and leave nothing to measure.
  return (
    <View ref={(view) => flights?.setTarget(view)} collapsable={false}>
      <Animated.View style={pulse}>
        <SkyButton label="Открыть календарь" onPress={() => openTab('/calendar')}>
          <CalendarIcon size={22} color={label} />
        </SkyButton>
      </Animated.View>
      {landed > acknowledged && <Badge count={landed - acknowledged} />}
    </View>
  );
}

function Badge({ count }: { count: number }) {
  const { successStrong, labelContrast } = useThemeColor();
  const fades = useFades(140, 220);
  return (
    <Animated.View {...fades} style={[styles.badge, { backgroundColor: successStrong }]}>
      <Text style={[styles.count, { color: labelContrast }]}>{`+${count}`}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -4,
    right: -6,
    minWidth: 22,
    height: 20,
    paddingHorizontal: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    pointerEvents: 'none',
  },
  count: { fontSize: 11, lineHeight: 14, fontFamily: fontFamily.textHeavy },
});
