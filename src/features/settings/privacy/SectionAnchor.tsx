import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { type DeepLink, useSectionDeepLink } from './useSectionDeepLink';

/** A section that a deep link can target. The screen scrolls to it and a ring highlights it. */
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
   * The ring is always rendered, outside the section's own box, so that nothing moves when it
   * becomes visible. Any closer, its corner would cut through the heading.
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
