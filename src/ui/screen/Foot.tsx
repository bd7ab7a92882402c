import { useNavigation } from 'expo-router';
import { useEffect, useRef } from 'react';
import { View, type ViewInstance, type ViewProps } from 'react-native';
import { createStore, useStorePart } from '@/data/stores/createStore';
import { useStableCallback } from '../useStableCallback';

const inFront = createStore<{ foot: object; top: number } | null>(null);

/** The top of the visible screen's `Foot`, in window coordinates. Null without one. */
export const useFootTop = () => useStorePart(inFront, (shown) => shown?.top ?? null);

/** The buttons or the input fixed to the bottom of a screen. Toasts appear above them. */
export function Foot(props: ViewProps) {
  const foot = useRef<ViewInstance>(null);
  const navigation = useNavigation();

  const report = useStableCallback(() =>
    foot.current?.measure((_x, _y, _width, _height, _left, top) => {
      if (foot.current && navigation.isFocused()) inFront.set({ foot, top });
    }),
  );

  useEffect(() => {
    const leave = () => {
      if (inFront.get()?.foot === foot) inFront.set(null);
    };
    const stopFocus = navigation.addListener('focus', report);
    const stopBlur = navigation.addListener('blur', leave);
    return () => {
      stopFocus();
      stopBlur();
      leave();
    };
  }, [navigation, report]);

  return <View ref={foot} collapsable={false} onLayout={report} {...props} />;
}
