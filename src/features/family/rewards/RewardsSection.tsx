/*
 * Picks the adult's board or the child's own view of the same rewards overview, and exports the
 * result as a screen section. Nothing is drawn until there is a signed-in member, a loaded
 * overview and at least one child in the family.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import { useRewards } from '@/data/records/rewards';
import { useSession } from '@/data/session/SessionProvider';
import type { ScreenSection } from '@/ui/screen/ScreenSection';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { usePageStart } from '@/ui/spoken/pageStart';
import { AdultBoard } from './board/AdultBoard';
import { ChildView } from './own/ChildView';

type Props = { isAdult: boolean };

function RewardsSection({ isAdult }: Props) {
  const { member, family } = useSession();
  const heading = useRef<TextInstance>(null);
  usePageStart(heading, 'rewards');
  const kids = family?.members.filter(({ role }) => role === 'CHILD') ?? [];
  const hasKids = kids.length > 0;
  const { data: overview } = useRewards(hasKids);
  // Before `started` is true a child sees nothing, but an adult gets through, since AdultBoard has
  // an intro for that state. The return stays below the hooks, which must run on every render.
  if (!hasKids || !member || !overview || !(isAdult || overview.started)) return null;

  return (
    <View style={styles.section}>
      <SectionHeader ref={heading} label="ЗАДАНИЯ И НАГРАДЫ" />
      {isAdult ? (
        <AdultBoard overview={overview} kids={kids} />
      ) : (
        <ChildView overview={overview} childId={member.id} />
      )}
    </View>
  );
}

export const rewardsSection: ScreenSection<Props> = { key: 'rewards', View: RewardsSection };

const styles = StyleSheet.create({ section: { gap: 8 } });
