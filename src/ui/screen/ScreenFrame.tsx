/*
 * Lays out a scrolling page that stays below the top inset and makes room for the keyboard.
 * `usePartsInSight` owns the refs to the page and its content and follows the scroll offset, and
 * its `scroll` is handed down through context so that parts deep in the page can bring themselves
 * into view.
 */
import { type ComponentRef, type ReactNode, type Ref, useImperativeHandle } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useThemeColor } from '@/design';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { readersPress } from '@/ui/spoken/useReaderBack';
import { FormScrollContext } from './formScroll';
import { usePartsInSight } from './usePartsInSight';

type Page = ComponentRef<typeof ScrollView>;

type Props = {
  children: ReactNode;
  /**
   * Replaces the default padding under the last block rather than adding to it.
   */
  bottomInset?: number;
  scrollRef?: Ref<Page | null>;
};

export function ScreenFrame({ children, bottomInset = spacing.xl, scrollRef }: Props) {
  const palette = useThemeColor();
  const { height } = useWindowDimensions();
  // Only the top edge is padded below, so the content runs on under the bottom inset; that is why
  // `bottom` is subtracted from the visible height.
  const { top, bottom } = useSafeAreaInsets();
  // Bounds of the area where a part counts as in sight, with a margin at both ends. A window 800
  // points high with insets of 47 and 34 gives a lower bound of 719 less `spacing.md`.
  const { page, content, scroll, follow } = usePartsInSight({
    upper: spacing.md,
    lower: height - top - bottom - spacing.md,
  });
  // The hook needs the page's ref for itself, so the caller's ref is given the same scroll view
  // through a handle.
  useImperativeHandle<Page | null, Page | null>(scrollRef, () => page.current);

  // With `handled`, a button takes the first tap even while the keyboard is open, instead of
  // losing it to closing the keyboard.
  return (
    <KeyboardAvoidingView
      behavior={KEYBOARD_AVOIDING_BEHAVIOR}
      style={[styles.fill, { backgroundColor: palette.background }]}
    >
      <SafeAreaView edges={['top']} style={styles.fill}>
        <ScrollView
          ref={page}
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          onScroll={follow}
        >
          <View
            ref={content}
            collapsable={false}
            {...readersPress}
            style={[styles.content, { paddingBottom: bottomInset }]}
          >
            <FormScrollContext value={scroll}>{children}</FormScrollContext>
          </View>
        </ScrollView>
      </SafeAreaView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingHorizontal: 20, paddingTop: 14, gap: 22 },
});
