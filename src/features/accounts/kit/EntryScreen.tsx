/*
 * Lays out an entry screen: the form at the top, the hero in the height left over, and the footer
 * below. `EntryHero` measures its area and reports it through `setFree`, which renders `LiveYear`
 * again with the new band. The form's parts scroll it through `FormScrollContext`.
 */
import { StatusBar } from 'expo-status-bar';
import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { ENTRY_CANVAS } from '@/design';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { KEYBOARD_AVOIDING_BEHAVIOR, useKeyboardHeight } from '@/ui/keyboard';
import { Foot } from '@/ui/screen/Foot';
import { type FormPart, FormScrollContext } from '@/ui/screen/formScroll';
import { readersPress } from '@/ui/spoken/useReaderBack';
import { EntryStageTheme } from '@/ui/stage/EntryStageTheme';
import { type FreeBand, LiveYear, type Year } from '../stage';
import { EntryHero, type Hero } from './EntryHero';

type Props = {
  /** The form, at the top. */
  children: ReactNode;
  /** The main action. It stays above the keyboard. */
  footer?: ReactNode;
  year?: Year;
  hero?: Hero;
  /**
   * Hides only the figure. `EntryHero` is still rendered, because its area pushes the footer down
   * and reports the free band.
   */
  noHero?: boolean;
};

export function EntryScreen({ children, footer, year, hero, noHero = false }: Props) {
  // `EntryHero` measures its band from the top of this view, not from the safe area.
  const canvas = useRef<ComponentRef<typeof View>>(null);
  const form = useRef<ComponentRef<typeof ScrollView>>(null);
  // Parts are measured against this inner view, so their `y` doesn't depend on how far the form is
  // scrolled. It must keep `collapsable={false}`, or Android may drop the native view. A part at
  // 300 scrolls to 300, which leaves the container's padding of 8 above it.
  const content = useRef<FormPart>(null);
  const [free, setFree] = useState<FreeBand>();
  // The keyboard covers the navigation bar, so there is no need to leave room for both.
  const isTyping = useKeyboardHeight() > 0;

  const scroll = {
    showEnd: () => form.current?.scrollToEnd(),
    showFrom: (part: FormPart) => {
      if (!content.current) return;
      part.measureLayout(content.current, (_left, y) => form.current?.scrollTo({ y }));
    },
  };

  return (
    <EntryStageTheme>
      <StatusBar style="light" />
      <View ref={canvas} {...readersPress} style={styles.canvas}>
        <LiveYear {...year} free={free} />
        <KeyboardAvoidingView behavior={KEYBOARD_AVOIDING_BEHAVIOR} style={styles.fill}>
          <SafeAreaView edges={isTyping ? ['top'] : ['top', 'bottom']} style={styles.column}>
            <ScrollView
              ref={form}
              keyboardShouldPersistTaps="handled"
              showsVerticalScrollIndicator={false}
              style={styles.form}
              contentContainerStyle={styles.inset}
            >
              <View ref={content} collapsable={false}>
                <FormScrollContext value={scroll}>{children}</FormScrollContext>
              </View>
            </ScrollView>
            <EntryHero {...hero} isEmpty={noHero} canvas={canvas} onFree={setFree} />
            {footer ? <Foot style={[styles.inset, styles.footer]}>{footer}</Foot> : null}
          </SafeAreaView>
        </KeyboardAvoidingView>
      </View>
    </EntryStageTheme>
  );
}

/**
 * `form` is as tall as its content and shrinks to scroll when room is short. If it grew, it would
 * take height from the hero.
 */
const styles = StyleSheet.create({
  canvas: { flex: 1, backgroundColor: ENTRY_CANVAS },
  fill: { flex: 1 },
  column: { flex: 1, width: '100%', maxWidth: COLUMN_MAX, alignSelf: 'center' },
  form: { flexGrow: 0, flexShrink: 1 },
  inset: { paddingHorizontal: 20, paddingVertical: 8 },
  footer: { gap: 4 },
});
