/*
 * Offers chore templates as chips, and a tap gives the chore to the child. The templates are
 * worked out from the tasks and members, but the chips are drawn from a held copy, so a chip can
 * outlast its template and show a tick. A press holds the list, sends the chore and reports
 * success to ChoreChips, which then moves the focus on or just speaks the news.
 */
import { type Ref, useState } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { type ChoreTemplate, choreTemplates } from '@/data/records/choreTemplates';
import { useGiveChore, useTasks } from '@/data/records/tasks';
import { useMembers } from '@/data/session/useMembers';
import { spacing, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { MotionRow } from '@/ui/lists/MotionRow';
import { holdStill, useHeldStill } from '@/ui/lists/useHeldStill';
import { useNextRow } from '@/ui/lists/useNextRow';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { chipShape } from '@/ui/sheet/kit/ActionChip';
import { kitText } from '@/ui/sheet/kit/kitText';
import { lastOpener } from '@/ui/spoken/opener';
import { say } from '@/ui/spoken/say';
import { useAttempt } from '@/ui/useAttempt';

/** The family's usual chores, given with one tap. */
export function ChoreChips({ child }: { child: FamilyMember }) {
  const { muted } = useThemeColor();
  const { data: tasks = [] } = useTasks();
  const { noteStop, goOnFrom } = useNextRow();
  const members = useMembers();
  const latest = choreTemplates(tasks, child.id, [...members.values()]);
  // The chips come from this held list, while `titles` come from `latest`, and the difference
  // marks what has been given. With A, B and C drawn and just A and C left in `latest`, B counts
  // as listed: it gets the tick and can't be pressed.
  const chores = useHeldStill(latest);
  const titles = latest.map(({ title }) => title);
  // The chips move when the list above gets the task, and its chip leaves.
  const place = chores.map(({ title }) => title).join();

  // Tests the held list and not `latest`, so the last chip can still show its tick when no
  // template is left.
  if (chores.length === 0) return null;
  return (
    <View style={styles.chores}>
      <ThemedText variant="subhead" style={{ color: muted }}>
        Частые — одним касанием
      </ThemedText>
      <MotionRow phase="resting" place={place} style={styles.chips}>
        {chores.map((chore) => (
          <ChoreChip
            key={chore.title}
            chore={chore}
            child={child}
            isListed={!titles.includes(chore.title)}
            stop={(stop) => noteStop(chore.title, stop)}
            onGiven={(isLast) => {
              const news = `Задание дано: ${chore.title}`;
              // After another press the focus belongs there.
              if (isLast) goOnFrom(chore.title, titles, news, 'rewards');
              else say(news);
            }}
          />
        ))}
      </MotionRow>
    </View>
  );
}

type ChipProps = {
  chore: ChoreTemplate;
  child: FamilyMember;
  /** The child has the task by now. */
  isListed: boolean;
  /** For `useNextRow`. */
  stop: Ref<ViewInstance>;
  /** `isLast`: no control has been pressed since by a screen reader. */
  onGiven: (isLast: boolean) => void;
};

/**
 * A chip has three looks: ready with a star, busy and dimmed, or listed with a tick. Listed wins
 * over busy, so a chip whose task has already arrived isn't dimmed while its request is still
 * finishing.
 */
function ChoreChip({ chore, child, isListed, stop, onGiven }: ChipProps) {
  const palette = useThemeColor();
  const { title, stars } = chore;
  const ink = isListed ? palette.secondaryLabel : palette.label;
  const { mutateAsync: give } = useGiveChore();
  const { busy, run } = useAttempt(CHECK_CONNECTION, {
    // There is no room for an error among the chips.
    visible: false,
    // The chip unmounts once the list has the task.
    leaves: true,
    onFailure: haptics.warning,
  });
  // After a lost response, another tap doesn't give the chore twice.
  const [requestKey] = useState(newRequestKey);

  const press = async () => {
    haptics.tap();
    // Must come before the request, because the task may reach the list, and so change `latest`,
    // before the awaited call returns.
    holdStill();
    // Read before the wait and compared with a new reading after it. If the two are equal, no
    // other control has taken over in the meantime, and the focus may move on from this chip.
    const pressed = lastOpener();
    // The request key lives as long as the mounted chip, so another press after a failure sends
    // the same key. The child's id is added here because the template describes the chore and not
    // who gets it.
    const isGiven = await run(() => give({ ...chore, requestKey, childId: child.id }));
    // A failure is not reported to the parent. `onFailure` gives a haptic warning instead, and the
    // focus stays where it is.
    if (isGiven) onGiven(pressed === lastOpener());
  };

  return (
    <PressScale
      ref={stop}
      to={0.95}
      hitSlop={2}
      accessibilityRole="button"
      accessibilityLabel={`${child.displayName}: задание «${title}», ${starsLabel(stars)}`}
      disabled={busy || isListed}
      onPress={press}
      style={[chipShape.chip, { backgroundColor: palette.track }, busy && !isListed && styles.busy]}
    >
      <Text numberOfLines={1} style={[kitText.chip, chipShape.label, { color: ink }]}>
        {title}
      </Text>
      <View style={styles.stars}>
        {isListed ? (
          <CheckIcon size={13} color={palette.successStrong} />
        ) : (
          <RewardStar size={13} />
        )}
        <Text style={[kitText.chip, { color: palette.accentText }]}>{stars}</Text>
      </View>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  chores: { gap: spacing.sm, marginTop: spacing.xs },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  stars: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  busy: { opacity: 0.5 },
});
