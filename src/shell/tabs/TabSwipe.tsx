/*
 * Wraps the page in a pan gesture that turns a sideways swipe into a call of `selectTab`. The
 * finger's starting point is kept in a shared value until the gesture ends and its distance and
 * speed are judged.
 */
import { useSegments } from 'expo-router';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { dragSafe } from '@/ui/barMetrics';
import { selectTab, TAB_NAMES } from './tabs';
import { useDragsWithoutClick } from './useDragsWithoutClick';

const SIDEWAYS = 28;
/**
 * Moving this far up or down before `SIDEWAYS` is reached fails the swipe.
 */
const SCROLLING = 14;
const SWIPE_PX = 72;
const SWIPE_VELOCITY = 600;

/** A swipe across the page opens the tab next to it. */
export function TabSwipe({ disabled, children }: { disabled: boolean; children: ReactNode }) {
  const segments: string[] = useSegments();
  const index = TAB_NAMES.findIndex((name) => segments.includes(name));
  const start = useSharedValue(0);
  useDragsWithoutClick();

  const swipe = usePanGesture({
    enabled: dragSafe && !disabled && index >= 0,
    activeOffsetX: [-SIDEWAYS, SIDEWAYS],
    failOffsetY: [-SCROLLING, SCROLLING],
    // The gesture's `translationX` starts at its activation, which is too late for a short swipe.
    onBegin: ({ absoluteX }) => start.set(absoluteX),
    // From 300 to 220 `way` is -80, which is beyond 72, so the tab to the right opens. A fast
    // flick may be shorter, but its direction still comes from `way`. Past either end `selectTab`
    // finds no name and does nothing.
    onDeactivate: ({ absoluteX, velocityX, canceled }) => {
      const way = absoluteX - start.get();
      const isSwipe = Math.abs(way) > SWIPE_PX || Math.abs(velocityX) > SWIPE_VELOCITY;
      if (isSwipe && !canceled) scheduleOnRN(selectTab, index + (way < 0 ? 1 : -1));
    },
  });

  return (
    <GestureDetector gesture={swipe}>
      <View style={{ flex: 1 }}>{children}</View>
    </GestureDetector>
  );
}
