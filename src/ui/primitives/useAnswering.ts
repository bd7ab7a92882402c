import { useEffect, useEffectEvent, useState } from 'react';
import type { GestureResponderEvent, PointerEvent, ViewProps } from 'react-native';
import { useUnderWay } from '@/data/sync/underWay';
import { say } from '@/ui/spoken/say';

/** By then a press has sent its request, and whatever follows a response has appeared. */
const SETTLED_MS = 1000;

/**
 * Most controls are disabled while the request of their last press is pending. A screen reader
 * would announce that right after the press, as if it had failed: while `isAnswering`, the control
 * looks enabled to the screen reader. Pressed again, it says what it is waiting for.
 */
export function useAnswering(isDisabled: boolean) {
  const [pressedAt, setPressedAt] = useState<number | null>(null);
  const isUnderWay = useUnderWay();

  const settle = useEffectEvent(() => {
    if (!isUnderWay()) setPressedAt(null);
  });
  useEffect(() => {
    if (pressedAt === null) return;
    const timer = setInterval(() => settle(), SETTLED_MS);
    return () => clearInterval(timer);
  }, [pressedAt]);

  const isAnswering = isDisabled && pressedAt !== null;
  const sayWhy = ({ target, currentTarget }: PointerEvent) => {
    // A disabled row may contain buttons that aren't disabled.
    if (target !== currentTarget) return;
    say(isAnswering && isUnderWay() ? 'Секунду…' : 'Недоступно');
  };

  return {
    isAnswering,
    notePress: (event: GestureResponderEvent) => {
      if (isReadersPress(event)) setPressedAt(Date.now());
    },
    whenDisabled: (isDisabled ? { onClickCapture: sayWhy } : {}) as ViewProps,
  };
}

/** A screen reader's double tap arrives as a click without a position. */
const isReadersPress = ({ nativeEvent }: GestureResponderEvent) => nativeEvent?.pageX === undefined;
