import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { FieldScroll } from '@/ui/recordForm/pieces/FieldScroll';
import { Foot } from '@/ui/screen/Foot';
import { readersPress } from '@/ui/spoken/useReaderBack';
import { SkyBackdrop, SkyFade, useSky } from '@/ui/states/Sky';

export const CARD_GUTTER = 20;

const HEADER_HEIGHT = 60;
/** Content fades out where it scrolls under the header or a footer. */
const FADE = 14;

type Props = {
  /** Two or three items, spread from edge to edge. */
  header: ReactNode;
  footer?: ReactNode;
  /** Children add the gutter themselves, so that a row of chips can reach the screen's edges. */
  children: ReactNode;
};

export function CardShell({ header, footer, children }: Props) {
  const { background } = useThemeColor();
  const { top, bottom } = useSafeAreaInsets();
  const sky = useSky(useNow().getHours());
  const band = top + (footer ? 200 : 300);

  return (
    <KeyboardAvoidingView
      behavior={KEYBOARD_AVOIDING_BEHAVIOR}
      {...readersPress}
      style={[styles.fill, { backgroundColor: background }]}
    >
      <SkyBackdrop look={sky} height={band} />
      <View style={[styles.header, { marginTop: top }]}>{header}</View>
      <View style={styles.fill}>
        <FieldScroll showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="handled">
          <View style={{ paddingTop: FADE, paddingBottom: footer ? 34 : bottom + 30 }}>
            {children}
          </View>
        </FieldScroll>
        <SkyFade look={sky} band={band} top={top + HEADER_HEIGHT} height={FADE} />
      </View>
      {footer && (
        // Below the body, not over it: Android scrolls the focused field to the body's lower edge.
        <Foot style={[styles.footer, { paddingBottom: bottom + spacing.md }]}>
          <LinearGradient colors={[`${background}00`, background]} style={styles.footerFade} />
          {footer}
        </Foot>
      )}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: {
    height: HEADER_HEIGHT,
    paddingTop: 12,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
  },
  footer: {
    paddingTop: spacing.xs,
    paddingHorizontal: CARD_GUTTER,
  },
  footerFade: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: -FADE,
    height: FADE,
    pointerEvents: 'none',
  },
});
