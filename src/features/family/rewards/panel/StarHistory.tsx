/*
 * Lists a child's latest changes in stars, each with its title, day and signed amount. The wording
 * comes from `panelWording`, the layout from `PanelLine`. Without entries the whole card is left
 * out.
 */
import { StyleSheet } from 'react-native';
import type { StarEntry } from '@/contracts/rewards';
import { fontFamily, useThemeColor } from '@/design';
import { dayMonthLabel } from '@/time/labels';
import { deviceTimezone, wallOfInstant } from '@/time/wallDate';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { PanelLine, PanelLines } from './PanelLine';
import { signedStars, starEntryTitle } from './panelWording';

/**
 * Taken from the front of the list as it arrives: nothing here sorts, so the order is up to the
 * caller.
 */
const SHOWN = 8;
const TITLE = 'История звёзд';

export function StarHistory({ entries }: { entries: readonly StarEntry[] }) {
  if (entries.length === 0) return null;
  return (
    <RewardCard title={TITLE}>
      <PanelLines label={TITLE}>
        {entries.slice(0, SHOWN).map((entry, index) => (
          <EntryLine key={entry.id} entry={entry} first={index === 0} />
        ))}
      </PanelLines>
    </RewardCard>
  );
}

function EntryLine({ entry, first }: { entry: StarEntry; first: boolean }) {
  const { accentText, muted } = useThemeColor();
  const title = starEntryTitle(entry);
  // The day depends on the device's zone: 22:30 UTC on the 1st is already the 2nd at UTC+3.
  const day = dayMonthLabel(wallOfInstant(entry.createdAt, { timeZone: deviceTimezone() }));
  const change = signedStars(entry.delta);
  // The same test as in `signedStars`, so a plus gets the accent: +3 is accented, −5 is muted.
  const color = entry.delta > 0 ? accentText : muted;

  return (
    <PanelLine
      first={first}
      spoken={`${title}, ${day}: ${change}`}
      trailing={<ThemedText style={[styles.change, { color }]}>{change}</ThemedText>}
    >
      <ThemedText variant="bodyMedium" numberOfLines={1}>
        {title}
      </ThemedText>
      <ThemedText variant="subhead">{day}</ThemedText>
    </PanelLine>
  );
}

const styles = StyleSheet.create({
  change: { fontFamily: fontFamily.textHeavy },
});
