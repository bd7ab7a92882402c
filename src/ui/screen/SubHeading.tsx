/*
 * Draws a small bold heading that screen readers treat as a header. `heardAs` derives props from
 * the same children that are shown; the role and the style follow that spread, so they win over
 * props of the same name.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, type TextInstance } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { heardAs } from '@/ui/spoken/heardAs';
import { TextWithNews } from '@/ui/spoken/TextWithNews';

type Props = { ref?: Ref<TextInstance>; children: ReactNode };

export function SubHeading({ ref, children }: Props) {
  const palette = useThemeColor();
  return (
    <TextWithNews
      ref={ref}
      {...heardAs(children)}
      accessibilityRole="header"
      style={[styles.text, { color: palette.secondaryLabel }]}
    >
      {children}
    </TextWithNews>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
