/*
 * Shows the family's name and its number of members over the sky, with a settings button for
 * adults. The sky look is passed in, so the texts take the same colours as the backdrop chosen by
 * the screen.
 */
import { router } from 'expo-router';
import { useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import type { Family } from '@/contracts/members';
import { pluralRu } from '@/contracts/rules/plural';
import { type SkyLook, spacing, useThemeColor } from '@/design';
import { SettingsIcon } from '@/design/icons';
import { SkyButton } from '@/ui/primitives/SkyButton';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePageStart } from '@/ui/spoken/pageStart';

/** The longest name that fits beside the button on a narrow phone. Longer ones are smaller. */
const LARGE_LETTERS = 12;

type Props = { family: Family; isAdult: boolean; sky: SkyLook };

/**
 * A name of 12 letters still gets the large variant, and one of 13 gets the smaller. The length
 * counts UTF-16 units, so an emoji counts as two or more.
 */
export function FamilyHeader({ family: { name, members }, isAdult, sky }: Props) {
  const { label } = useThemeColor();
  // The same ref goes to usePageStart and to the name's text, so the heading must stay mounted for
  // the hook to find it.
  const heading = useRef<TextInstance>(null);
  usePageStart(heading);
  return (
    <View style={styles.header}>
      <View style={styles.texts}>
        <ThemedText
          ref={heading}
          variant={name.length > LARGE_LETTERS ? 'title' : 'screenTitle'}
          accessibilityRole="header"
          numberOfLines={3}
          style={{ color: sky.ink }}
        >
          {name}
        </ThemedText>
        <ThemedText variant="bodyMedium" style={{ color: sky.sub }}>
          {members.length} {pluralRu(members.length, 'человек', 'человека', 'человек')}
        </ThemedText>
      </View>
      {isAdult && (
        <SkyButton label="Настройки семьи" onPress={() => router.navigate('/family-settings')}>
          <SettingsIcon color={label} />
        </SkyButton>
      )}
    </View>
  );
}

/**
 * The texts take the width that the button leaves, so a long name wraps, up to three lines,
 * instead of pushing the button off the screen.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', gap: 12, paddingHorizontal: spacing.md },
  texts: { flex: 1, gap: 2 },
});
