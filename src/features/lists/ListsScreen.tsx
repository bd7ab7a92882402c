/*
 * Lays out the lists page: a sky backdrop behind the title, the current section's optional action,
 * the tabs and the section's own view. The choice is held by `useCurrentSection`; a tab calls
 * `choose`, and the new section then reaches the action, the tabs and the body. Members, time and
 * zone are read here once and passed to the section's view.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { calmPop, spacing, useMotionReduced } from '@/design';
import { useNow } from '@/time/useNow';
import { MotionRow } from '@/ui/lists/MotionRow';
import { ScrollPage } from '@/ui/lists/ScrollPage';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePageStart } from '@/ui/spoken/pageStart';
import { SkyBackdrop, useSky } from '@/ui/states/Sky';
import type { ListsSection } from './ListsSection';
import { SectionTabs } from './SectionTabs';
import { useCurrentSection } from './useCurrentSection';

/**
 * Counted from below the safe area: with a top inset of 50, the backdrop is 250 high.
 */
const SKY_HEIGHT = 200;

export function ListsScreen() {
  const { page, section, choose } = useCurrentSection();
  const members = useMembers();
  const now = useNow();
  const timeZone = useZoneHere();
  // The hour is taken in the same zone that the section's view receives, so the sky and the
  // section agree on the time of day.
  const sky = useSky(getZonedParts(now, timeZone).hour);
  const { top } = useSafeAreaInsets();
  const still = useMotionReduced();
  const heading = useRef<TextInstance>(null);
  usePageStart(heading);

  // The body is keyed by section, so choosing another tab mounts a new view and drops the local
  // state of the old one.
  return (
    <ScrollPage ref={page}>
      <View style={[styles.head, { paddingTop: top + 18 }]}>
        <SkyBackdrop look={sky} height={top + SKY_HEIGHT} />
        <View style={styles.titleRow}>
          <ThemedText
            ref={heading}
            variant="screenTitle"
            accessibilityRole="header"
            style={{ color: sky.ink }}
          >
            Списки
          </ThemedText>
          <HeaderActionSlot section={section} />
        </View>
        <SectionTabs value={section} onChange={choose} />
        <MotionRow key={section.key} phase={still ? 'resting' : 'arriving'}>
          <section.View members={members} now={now} timeZone={timeZone} />
        </MotionRow>
      </View>
    </ScrollPage>
  );
}

/**
 * A section without an action gets nothing here. The wrapper is keyed by section, so going from
 * one action to another remounts it and plays both animations. Reduced motion turns them off.
 */
function HeaderActionSlot({ section: { key, HeaderAction } }: { section: ListsSection }) {
  const still = useMotionReduced();
  if (!HeaderAction) return null;
  return (
    <Animated.View
      key={key}
      entering={still ? undefined : calmPop()}
      exiting={still ? undefined : FadeOut.duration(120)}
    >
      <HeaderAction />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  head: { paddingHorizontal: spacing.md, gap: spacing.md },
  titleRow: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
