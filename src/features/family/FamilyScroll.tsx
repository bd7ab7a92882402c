/*
 * Wraps the tab's content in a scroll view that avoids the keyboard, and gives the parts inside it
 * a way to scroll through FormScrollContext. The usePartsInSight hook supplies the refs, the
 * scroll handler and the context's value.
 */
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '@/design';
import { FLOATING_BAR_CLEARANCE, tabBarTop } from '@/ui/barMetrics';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { FormScrollContext } from '@/ui/screen/formScroll';
import { usePartsInSight } from '@/ui/screen/usePartsInSight';

/** The tab's page. New parts are scrolled out from under the bar. */
export function FamilyScroll({ children }: { children: ReactNode }) {
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // The bounds of the visible area, measured from the window's top. With a height of 800 and a
  // tabBarTop of 90, lower is 710 less the spacing.
  const { page, content, scroll, follow } = usePartsInSight({
    upper: top + spacing.md,
    lower: height - tabBarTop(bottom) - spacing.md,
  });

  // The inner view needs collapsable={false}, because Android may otherwise flatten it away and
  // leave its ref nothing to measure.
  return (
    <KeyboardAvoidingView behavior={KEYBOARD_AVOIDING_BEHAVIOR} style={{ flex: 1 }}>
      <ScrollView
        ref={page}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={follow}
        contentContainerStyle={{ paddingBottom: FLOATING_BAR_CLEARANCE }}
      >
        <View ref={content} collapsable={false}>
          <FormScrollContext value={scroll}>{children}</FormScrollContext>
        </View>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}
