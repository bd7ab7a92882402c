/*
 * Lays out a whole screen from the sky, a header and an `EmptyState` that fills the rest. The sky
 * is rendered first and positioned absolutely, so it lies behind the header and takes no room. The
 * mascot comes from the caller and passes through `EmptyState` as `children`, which suppresses the
 * mascot built in there.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { riveFrameLike } from '@/ui/mascot/frame';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { EmptyState, MASCOT_SIZES } from './EmptyState';
import { SkyBackdrop, useSky } from './Sky';

const SKY_HEIGHT = 300;

/**
 * Computed once, when the module loads. `side` tells callers how large to draw, while `left` and
 * `top` shift that drawing within the 168-point box that the layout reserves, so both must come
 * from the same call.
 */
const { side, left, top } = riveFrameLike(MASCOT_SIZES.full);

export const MASCOT_SIZE = side;

type Props = {
  title: string;
  message: string;
  hint: string;
  /** The screen's own mascot, `MASCOT_SIZE` large. */
  children: ReactNode;
};

/** A main screen that holds nothing yet: its sky, its name and a kind word. */
export function EmptyTab({ title, message, hint, children }: Props) {
  const { background } = useThemeColor();
  const insets = useSafeAreaInsets();
  // `getHours` counts in the device's time zone. The resulting look also supplies the title's
  // colour, which has to be readable on that sky.
  const sky = useSky(useNow().getHours());

  return (
    <View
      style={[styles.screen, { backgroundColor: background, paddingTop: insets.top + spacing.md }]}
    >
      <SkyBackdrop look={sky} height={SKY_HEIGHT} />
      <ThemedText variant="screenTitle" accessibilityRole="header" style={{ color: sky.ink }}>
        {title}
      </ThemedText>
      <EmptyState title={message} hint={hint} style={styles.message}>
        <View style={styles.picture}>
          <View style={styles.frame}>{children}</View>
        </View>
      </EmptyState>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: spacing.md, paddingBottom: FLOATING_BAR_CLEARANCE },
  message: { flex: 1, justifyContent: 'center' },
  picture: { width: MASCOT_SIZES.full, height: MASCOT_SIZES.full },
  frame: { position: 'absolute', left, top },
});
