import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { DOUBLE_TAP_MS } from '@/ui/primitives/secondTap';

type Props = { style?: StyleProp<ViewStyle>; children: ReactNode };

/**
 * Around an answer that can't be undone, or whose question comes by itself. No finger reaches it
 * before the question could be read, wherever that finger was.
 */
export function OnceRead({ style, children }: Props) {
  const [isRead, setRead] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setRead(true), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return <View style={[style, { pointerEvents: isRead ? 'auto' : 'none' }]}>{children}</View>;
}
