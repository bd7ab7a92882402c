import { useIsFocused } from 'expo-router';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, type TextInstance, useWindowDimensions, View } from 'react-native';
import { fontFamily, type SkyLook, spacing } from '@/design';
import { dayMonthLabel, weekdayTitle } from '@/time/labels';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePageStart } from '@/ui/spoken/pageStart';
import type { TodayData } from '../useTodayData';
import { SIDE, SKY_HEADER_H } from './geometry';
import { SelfAvatar } from './SelfAvatar';
import { Stage, type StageProps } from './Stage';

/** In a larger font, the date would reach into the speech bubble. */
const TEXT_GROWS = 1.2;

type Props = Omit<StageProps, 'isInFront'> & {
  sky: SkyLook;
  /** Shown to the left of the member's own avatar. */
  accessory?: ReactNode;
};

/** The header: the date on a sky that fits the time of day, and Тамиро with his speech bubble. */
export function SkyHeader({ sky, accessory, ...stage }: Props) {
  const { today, member } = stage.day;
  const isInFront = useIsFocused();

  return (
    <View pointerEvents="box-none" style={styles.header}>
      <View pointerEvents="box-none" style={styles.row}>
        <Today date={today} sky={sky} />
        {accessory}
        {member && <SelfAvatar self={member} ring={sky.ring} />}
      </View>
      <Stage {...stage} isInFront={isInFront} />
    </View>
  );
}

function Today({ date, sky }: { date: TodayData['today']; sky: SkyLook }) {
  // Next to a child's stars, the longest month's name has less than half of the screen.
  const isNarrow = useWindowDimensions().width < 360;
  const heading = useRef<TextInstance>(null);
  usePageStart(heading);
  return (
    <View pointerEvents="none" style={styles.date}>
      <ThemedText
        variant="body"
        maxFontSizeMultiplier={TEXT_GROWS}
        style={[styles.weekday, { color: sky.sub }]}
      >
        {weekdayTitle(date)}
      </ThemedText>
      <ThemedText
        ref={heading}
        variant="screenTitle"
        accessibilityRole="header"
        maxFontSizeMultiplier={TEXT_GROWS}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[{ color: sky.ink }, isNarrow && styles.narrow]}
      >
        {dayMonthLabel(date)}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: SKY_HEADER_H, paddingTop: spacing.md, overflow: 'hidden', zIndex: 2 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.xs, paddingHorizontal: SIDE },
  date: { flex: 1 },
  narrow: { fontSize: 26 },
  weekday: { fontFamily: fontFamily.textBold },
});
