import { type ComponentRef, type ReactNode, useRef } from 'react';
import { KeyboardAvoidingView, ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useMotionReduced } from '@/design';
import { FLOATING_BAR_CLEARANCE, tabBarTop } from '@/ui/barMetrics';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { type FormPart, FormScrollContext } from '@/ui/screen/formScroll';

/** The tab's page. A part that asks to be seen is brought out from under the bar, and no further. */
export function FamilyScroll({ children }: { children: ReactNode }) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<FormPart>(null);
  const scrolled = useRef(0);
  const still = useMotionReduced();
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const upperEdge = top + spacing.md;
  const lowerEdge = height - tabBarTop(bottom) - spacing.md;

  const scroll = {
    // The page goes on far below its forms.
    showEnd: () => {},
    showFrom: (part: FormPart) => {
      if (!content.current) return;
      part.measureLayout(content.current, (_left, start, _width, tall) => {
        // Of a part too tall for the screen, its beginning counts.
        const y = Math.min(Math.max(scrolled.current, start + tall - lowerEdge), start - upperEdge);
        page.current?.scrollTo({ y, animated: !still });
      });
    },
  };

  return (
    <KeyboardAvoidingView behavior={KEYBOARD_AVOIDING_BEHAVIOR} style={{ flex: 1 }}>
      <ScrollView
        ref={page}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          scrolled.current = nativeEvent.contentOffset.y;
        }}
        contentContainerStyle={{ paddingBottom: FLOATING_BAR_CLEARANCE }}
      >
        <View ref={content} collapsable={false}>
          <FormScrollContext value={scroll}>{children}</FormScrollContext>
        </View>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}
