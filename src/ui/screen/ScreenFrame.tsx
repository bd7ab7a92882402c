import type { ComponentRef, ReactNode, Ref } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { spacing, useThemeColor } from '@/design';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';

type Props = {
  children: ReactNode;
  bottomInset?: number;
  scrollRef?: Ref<ComponentRef<typeof ScrollView>>;
};

export function ScreenFrame({ children, bottomInset = spacing.xl, scrollRef }: Props) {
  const palette = useThemeColor();
  return (
    <KeyboardAvoidingView
      behavior={KEYBOARD_AVOIDING_BEHAVIOR}
      style={[styles.fill, { backgroundColor: palette.background }]}
    >
      <SafeAreaView edges={['top']} style={styles.fill}>
        <ScrollView
          ref={scrollRef}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.content, { paddingBottom: bottomInset }]}
        >
          {children}
        </ScrollView>
      </SafeAreaView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingHorizontal: 20, paddingTop: 14, gap: 22 },
});
