import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { type DeepLink, useSectionDeepLink } from './useSectionDeepLink';

/** A group that a link may point at: the screen scrolls there, and a ring tells which one it is. */
export function SectionAnchor({ children, ...link }: DeepLink & { children: ReactNode }) {
  const { accent } = useThemeColor();
  const { highlight, onAnchorLayout } = useSectionDeepLink(link);
  return (
    <View
      testID="section-anchor"
      onLayout={({ nativeEvent }) => onAnchorLayout(nativeEvent.layout.y)}
      style={[styles.ring, highlight && { borderColor: accent }]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  /**
   * There all the time and around the group's own place, so that nothing moves when it shows. Any
   * closer, its corner would run through the heading.
   */
  ring: {
    margin: -8,
    padding: 6,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.xl,
    borderCurve: 'continuous',
  },
});
