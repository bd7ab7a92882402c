import { type ReactNode, useEffect, useState } from 'react';
import { type PointerEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { DOUBLE_TAP_MS } from '@/ui/primitives/secondTap';

type Props = {
  /** Where its row stands: one that has moved under a finger is read anew. */
  place?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A screen reader presses by a click, which `pointerEvents` doesn't stop. */
const stopClick = (event: PointerEvent) => event.stopPropagation();

/**
 * Around an answer that can't be undone, or whose question comes by itself. No press reaches it
 * before the question could be read, wherever the finger or the screen reader was.
 */
export function OnceRead({ place = 0, style, children }: Props) {
  const [readAt, setReadAt] = useState<number | null>(null);
  const isRead = readAt === place;
  useEffect(() => {
    const timer = setTimeout(() => setReadAt(place), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [place]);
  return (
    <View
      onClickCapture={isRead ? undefined : stopClick}
      style={[style, { pointerEvents: isRead ? 'auto' : 'none' }]}
    >
      {children}
    </View>
  );
}
