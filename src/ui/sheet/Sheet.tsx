/*
 * Shows a modal card at the bottom of the screen over a dimmed page, with a heading, scrolling
 * content and an optional footer. The parent's `visible` drives it: `Sheet` keeps the modal
 * mounted a little longer than that, so that `ShownSheet` can play the way out. The backdrop, the
 * close button and the system's back request just call `onClose`; the card leaves when the parent
 * answers with a new `visible`. `ShownSheet` measures the header and hands its height to
 * `SheetContent`, which works out from it how tall the scroller may be.
 */
import { type ReactNode, useState } from 'react';
import {
  KeyboardAvoidingView,
  type LayoutChangeEvent,
  Modal,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { radius, shadows, spacing, useAppearance } from '@/design';
import { CloseIcon } from '@/design/icons';
import { useIsNew } from '@/ui/fields/useIsNew';
import { KEYBOARD_AVOIDING_BEHAVIOR, useKeyboardHeight } from '@/ui/keyboard';
import { noRing } from '@/ui/noRing';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { GlassCircle } from '@/ui/primitives/GlassCircle';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { OverScreens } from '@/ui/spoken/OverScreens';
import { typeset } from '@/ui/typeset';
import { useCountedAsOpen } from './openSheets';
import { useIsMounted } from './useIsMounted';
import { useSheetFocus } from './useSheetFocus';
import { useSheetMotion } from './useSheetMotion';

/** How far the card reaches below the screen: dragged up, it never shows its lower edge. */
const SHEET_OVERHANG = radius.xl;

type Props = {
  visible: boolean;
  title: string;
  /** Asks the parent to close. The sheet itself only follows `visible`. */
  onClose: () => void;
  /** A longer title is truncated. */
  titleLines?: number;
  /** Rendered between the heading and the close button. */
  action?: ReactNode;
  /** Replaces the visible heading. Screen readers still read `title` first. */
  header?: ReactNode;
  children?: ReactNode;
  /** Stays visible below content that scrolls. */
  footer?: ReactNode;
  testID?: string;
};

/** A form has many sheets and opens few: a closed one has no gestures and no animated views. */
export function Sheet(props: Props) {
  const isMounted = useIsMounted(props.visible);
  // Called here and not in `ShownSheet`, so that the hook also follows `visible` while nothing is
  // mounted. Like every hook, it has to stay above the early return.
  const backdrop = useSheetFocus(props.visible);
  // Unmounting drops the state below: the measured heights start from 0 at the next opening, and
  // so does any state inside `children`. A sheet reopened before it has slid out was never
  // unmounted and keeps both.
  if (!isMounted) return null;
  return (
    <OverScreens>
      <ShownSheet {...props} backdrop={backdrop} />
    </OverScreens>
  );
}

type ShownProps = Props & { backdrop: ReturnType<typeof useSheetFocus> };

function ShownSheet(props: ShownProps) {
  const { visible, title, titleLines, onClose, action, header, children, testID, backdrop } = props;
  const { scheme, palette } = useAppearance();
  const insets = useSafeAreaInsets();
  // During the way out this still runs, with `visible` false. The gesture is attached to the
  // header alone, so a drag on the content scrolls it and doesn't compete with moving the card.
  const { pan, backdropStyle, cardStyle } = useSheetMotion(visible, onClose);
  // 0 means "not laid out yet": `SheetContent` sets no height limit until a real value arrives.
  const [headerHeight, setHeaderHeight] = useState(0);
  // Counts by `visible`, not by being mounted: a sheet that is sliding out no longer counts as
  // open.
  useCountedAsOpen(visible);
  // While this is true the overlay takes no touches, and neither does it once `visible` is false.
  // A tap on a card that is leaving therefore can't press a button a second time.
  const isNew = useIsNew();

  // Over the dimmed page, clear glass looks grey, and on the page colour fields are invisible.
  const ground = scheme === 'dark' ? palette.sheetBackdrop : palette.separator;
  // Runs again whenever the header changes its height, for example when a title wraps to a second
  // line, and the room for the content follows.
  const measureHeader = ({ nativeEvent }: LayoutChangeEvent) =>
    setHeaderHeight(nativeEvent.layout.height);

  // The modal's own `visible` stays on and its animation is off: the animated styles move the
  // card, and unmounting in `Sheet` removes the window. Passing the prop through would take the
  // window away before the card had left. Inside, the order matters: the dimming comes first, then
  // the press area, then the card, so that touches on the card don't reach the area that closes
  // it.
  return (
    <Modal
      visible
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      accessibilityLabel={title}
    >
      <GestureHandlerRootView style={styles.fill}>
        <KeyboardAvoidingView
          behavior={KEYBOARD_AVOIDING_BEHAVIOR}
          style={styles.overlay}
          pointerEvents={visible && !isNew ? 'auto' : 'none'}
          testID={testID}
        >
          <Animated.View
            style={[
              StyleSheet.absoluteFill,
              { backgroundColor: palette.sheetBackdrop },
              backdropStyle,
            ]}
          />
          <Press
            ref={backdrop}
            style={[StyleSheet.absoluteFill, noRing]}
            accessibilityRole="button"
            accessibilityLabel="Закрыть"
            // Otherwise screen readers would begin here, and read «Закрыть» before the title.
            importantForAccessibility="no"
            onPress={onClose}
          />
          <Animated.View
            style={[
              styles.card,
              { paddingBottom: Math.max(insets.bottom, spacing.md) + SHEET_OVERHANG },
              cardStyle,
            ]}
          >
            <GlassSurface
              fill={palette.barFill}
              stroke={palette.glassStroke}
              blur={32}
              radius={radius.xl}
              style={{ backgroundColor: ground }}
            />
            <GestureDetector gesture={pan}>
              <View style={styles.header} onLayout={measureHeader}>
                <View style={[styles.handle, { backgroundColor: palette.separator }]} />
                <View style={styles.headerRow}>
                  <ThemedText
                    variant="title"
                    accessibilityRole="header"
                    numberOfLines={titleLines}
                    style={header ? styles.unseen : styles.heading}
                  >
                    {typeset(title)}
                  </ThemedText>
                  {header}
                  {action}
                  <GlassCircle size={44} label="Закрыть" onPress={onClose}>
                    <CloseIcon size={18} color={palette.ink} />
                  </GlassCircle>
                </View>
              </View>
            </GestureDetector>
            <OnGlassContext value>
              <SheetContent headerHeight={headerHeight} footer={props.footer}>
                {children}
              </SheetContent>
            </OnGlassContext>
          </Animated.View>
        </KeyboardAvoidingView>
      </GestureHandlerRootView>
    </Modal>
  );
}

type ContentProps = Pick<Props, 'children' | 'footer'> & { headerHeight: number };

/** Scrolls only when the content is taller than the room between the header and the keyboard. */
function SheetContent({ headerHeight, footer, children }: ContentProps) {
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  // The full height of the content, even while the scroller is shorter. Limiting the scroller
  // doesn't change it, so the comparison with `room` can't flip back and forth.
  const [contentHeight, setContentHeight] = useState(0);
  // Keeps its last value when the footer goes away, which is why `room` checks `footer` before
  // counting it.
  const [footerHeight, setFooterHeight] = useState(0);

  // Without the header's height `room` would come out too large, so until then there is neither a
  // limit nor scrolling.
  const isMeasured = headerHeight > 0;
  // Window height less all that isn't scroller. The terms mirror `styles.card`: `spacing.sm` is
  // its top padding, and the larger of inset and `spacing.md` its bottom padding without the
  // overhang, so change them together. With `md` 16 and `sm` 8, a window of 800, a keyboard of
  // 300, insets of 50 and 34, a header of 80 and no footer leave 280: content of 400 scrolls,
  // content of 200 keeps its height. It can go below zero on a small screen, hence the clamp to 0.
  const room =
    height -
    keyboardHeight -
    insets.top -
    spacing.md -
    headerHeight -
    (footer ? footerHeight + spacing.md : 0) -
    Math.max(insets.bottom, spacing.md) -
    spacing.sm -
    2 * spacing.md;

  // With "handled", a tap on a button in the form works at once while the keyboard is up; by
  // default the first tap would only close the keyboard.
  return (
    <>
      <ScrollView
        style={[styles.scroller, isMeasured && { maxHeight: Math.max(0, room) }]}
        contentContainerStyle={styles.content}
        scrollEnabled={isMeasured && contentHeight > room}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={(_width, tall) => setContentHeight(tall)}
      >
        {children}
      </ScrollView>
      {footer && (
        <View onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}>
          {footer}
        </View>
      )}
    </>
  );
}

/**
 * The card's negative margin pushes its lower edge off the screen, and `ShownSheet` adds the same
 * amount to the bottom padding to keep the content above the edge. The scroller's negative margin
 * and the padding of `content` cancel out in the same way.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  overlay: { flex: 1, justifyContent: 'flex-end' },
  card: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    marginBottom: -SHEET_OVERHANG,
    paddingHorizontal: spacing.md,
    paddingTop: spacing.sm,
    gap: spacing.md,
    borderTopLeftRadius: radius.xl,
    borderTopRightRadius: radius.xl,
    borderCurve: 'continuous',
    ...shadows.raised,
  },
  header: { gap: spacing.md },
  handle: { width: 40, height: 5, borderRadius: radius.full, alignSelf: 'center' },
  headerRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  heading: { flex: 1, minWidth: 0 },
  /** For screen readers only. Android's skips text that is faded or has no size. */
  unseen: { ...StyleSheet.absoluteFill, color: 'transparent', pointerEvents: 'none' },
  // As wide as the sheet, because rows of tiles reach its edge.
  scroller: { flexGrow: 0, marginHorizontal: -spacing.md },
  content: { gap: spacing.md, paddingHorizontal: spacing.md },
});
