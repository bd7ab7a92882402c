/*
 * Lists a child's tasks in one card and handles what follows a tick: focus goes on to the next
 * open task and a burst plays over the box. `KidToday` chooses the tasks, `useShownRows` keeps a
 * leaving one while it fades, and `KidTaskRow` reports ticks back. The bursts are rendered after
 * the card and outside its rows, so a row that disappears doesn't take its burst along.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { isReported } from '@/data/records/taskRules';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import { CardRow } from '@/ui/lists/CardRow';
import type { PageRow } from '@/ui/lists/shownRows';
import { useNextRow } from '@/ui/lists/useNextRow';
import { useShownRows } from '@/ui/lists/useShownRows';
import { FadeIn } from '@/ui/motion/FadeIn';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { TICKED } from '@/ui/tasks/Tick';
import { typesetSmall } from '@/ui/typeset';
import type { Measurable } from '../motion/starFlight';
import { useBurstsOver } from '../motion/useBurstsOver';
import { KidTaskRow } from './KidTaskRow';

/**
 * Applied twice. `KidToday` cuts its list to four, but a row that is fading out comes on top: four
 * listed and one leaving make five, and the last waits until the leaving one is gone.
 */
export const KID_TODAY_TASKS = 4;

type Props = {
  /**
   * Each `key` must equal the id of its task, because `tick` passes the id to `goOnFrom` next to a
   * list of keys.
   */
  listed: readonly (PageRow & { task: CalendarEntry })[];
  /**
   * How many open tasks are left out of `listed`; at 0 the link is not shown.
   */
  more: number;
  now: Date;
};

export function KidTasks({ listed, more, now }: Props) {
  const { bursts, burstAt } = useBurstsOver();
  // The next task appears only when the leaving one has faded out, otherwise the card would jump.
  const rows = useShownRows(listed).slice(0, KID_TODAY_TASKS);
  const { noteStop, goOnFrom } = useNextRow();
  // `KidCheck` calls this before it changes the task, so `open` still contains the task being
  // ticked. That gives `goOnFrom` its position among the others, from which the next one can be
  // found.
  const tick = ({ id, title }: CalendarEntry, box: Measurable | null) => {
    const open = listed.filter(({ task }) => !isReported(task)).map(({ key }) => key);
    goOnFrom(id, open, `${title}, ${TICKED}`);
    burstAt(box);
  };

  return (
    <View>
      <GroupCard>
        {rows.map(({ row: { key, task }, phase }, place) => (
          <CardRow key={key} phase={phase} place={place}>
            <KidTaskRow
              task={task}
              stop={(stop) => noteStop(key, stop)}
              now={now}
              onTick={(box) => tick(task, box)}
            />
          </CardRow>
        ))}
        {rows.length === 0 && <NoTasks />}
        {more > 0 && <MoreTasksLink count={more} />}
      </GroupCard>
      {bursts}
    </View>
  );
}

/**
 * Rendered only when no row is left, including those still fading, so it never stands beside a
 * task that was just ticked.
 */
function NoTasks() {
  const { secondaryLabel } = useThemeColor();
  return (
    <FadeIn duration={180}>
      <ThemedText style={[styles.none, { color: secondaryLabel }]}>
        {typesetSmall('Пока заданий нет — звёзды приходят за задания от взрослых.')}
      </ThemedText>
    </FadeIn>
  );
}

/**
 * `count` covers just the tasks that didn't fit, not the total.
 */
function MoreTasksLink({ count }: { count: number }) {
  const { accentText } = useThemeColor();
  return (
    <PressScale
      to={0.99}
      accessibilityRole="link"
      onPress={() => router.navigate('/lists?tab=tasks')}
      style={styles.more}
    >
      <Text style={[styles.moreLabel, { color: accentText }]}>{`Ещё ${count} в «Делах»`}</Text>
      <ChevronRightIcon size={16} color={accentText} />
    </PressScale>
  );
}

const styles = StyleSheet.create({
  none: { padding: spacing.md },
  more: {
    minHeight: 48,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  moreLabel: { fontFamily: fontFamily.textBold, fontSize: 15, lineHeight: 20 },
});
