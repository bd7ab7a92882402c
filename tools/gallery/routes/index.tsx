/*
 * Lists the gallery's sections under a row of controls for the look of the page. The address picks
 * the section and the initial text size, and after that the controls take over.
 */
import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Controls } from '../Controls';
import { LargeText } from '../LargeText';
import { sections } from '../sections';

/** `/?section=buttons` shows one section alone, `/?text=large` starts with large text. */
export default function GalleryRoute() {
  const { section: only, text } = useLocalSearchParams<{ section?: string; text?: string }>();
  // The parameter sets only the starting value: a later change of it doesn't touch the state of a
  // mounted page.
  const [largeText, setLargeText] = useState(text === 'large');
  const palette = useThemeColor();
  // An id that matches no section leaves just the controls, while an empty one counts as absent
  // and shows everything.
  const shown = only ? sections.filter(({ id }) => id === only) : sections;

  return (
    <ScrollView
      style={{ backgroundColor: palette.background }}
      contentContainerStyle={{
        width: '100%',
        maxWidth: 480,
        alignSelf: 'center',
        padding: spacing.md,
        gap: spacing.xl,
      }}
    >
      {largeText && <LargeText />}
      <Controls largeText={largeText} onLargeText={setLargeText} />
      {shown.map(({ id, title, Section }) => (
        <View key={id} testID={id} style={{ gap: spacing.md }}>
          <ThemedText variant="title">{title}</ThemedText>
          <Section />
        </View>
      ))}
    </ScrollView>
  );
}
