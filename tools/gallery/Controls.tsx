/*
 * Shows three rows of buttons that change the theme, the accent, reduced motion and text size. The
 * first two rows and the motion button read and write the preferences of useAppearance, so a press
 * restyles whatever else on the page uses that hook. Text size isn't a preference: the parent
 * holds it, and this component only reports the wanted value.
 */
import { View } from 'react-native';
import { type AccentKey, accentSwatches, radius, spacing, useAppearance } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = { largeText: boolean; onLargeText: (large: boolean) => void };

/** The look of the whole page, changed the way the app's own settings change it. */
export function Controls({ largeText, onLargeText }: Props) {
  const { prefs, setPrefs } = useAppearance();
  // The accents come from the swatches themselves, so a new swatch gets its button here without a
  // change. Object.keys returns plain strings, hence the cast.
  const accents = Object.keys(accentSwatches) as AccentKey[];

  return (
    <View style={{ gap: spacing.sm }}>
      <Choices>
        <Choice
          label="Светлая"
          chosen={prefs.theme === 'light'}
          onPress={() => setPrefs({ theme: 'light' })}
        />
        <Choice
          label="Тёмная"
          chosen={prefs.theme === 'dark'}
          onPress={() => setPrefs({ theme: 'dark' })}
        />
        <Choice
          label="Как в системе"
          chosen={prefs.theme === 'system'}
          onPress={() => setPrefs({ theme: 'system' })}
        />
      </Choices>
      <Choices>
        {accents.map((accent) => (
          <Choice
            key={accent}
            label={accentSwatches[accent].name}
            chosen={prefs.accent === accent}
            onPress={() => setPrefs({ accent })}
          />
        ))}
      </Choices>
      <Choices>
        <Choice
          label="Меньше движения"
          chosen={prefs.reduceMotion}
          onPress={() => setPrefs({ reduceMotion: !prefs.reduceMotion })}
        />
        <Choice label="Крупный текст" chosen={largeText} onPress={() => onLargeText(!largeText)} />
      </Choices>
    </View>
  );
}

const Choices = ({ children }: { children: React.ReactNode }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs }}>{children}</View>
);

/**
 * A choice keeps no state: whether it is chosen comes from the parent, so a press changes its look
 * only once the new value comes back down.
 */
type ChoiceProps = { label: string; chosen: boolean; onPress: () => void };

/**
 * The text colour switches together with the fill, so the label stays readable on both.
 */
function Choice({ label, chosen, onPress }: ChoiceProps) {
  const { palette } = useAppearance();
  return (
    <Press
      accessibilityRole="button"
      aria-selected={chosen}
      onPress={onPress}
      style={{
        paddingHorizontal: 12,
        paddingVertical: 6,
        borderRadius: radius.full,
        backgroundColor: chosen ? palette.accent : palette.track,
      }}
    >
      <ThemedText
        variant="subhead"
        style={{ color: chosen ? palette.accentContrast : palette.label }}
      >
        {label}
      </ThemedText>
    </Press>
  );
}
