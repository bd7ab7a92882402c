import { type Ref, useState } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { type ChoreTemplate, choreTemplates } from '@/data/records/choreTemplates';
import { useGiveChore, useTasks } from '@/data/records/tasks';
import { spacing, useThemeColor } from '@/design';
import { useNextRow } from '@/ui/lists/useNextRow';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { chipShape } from '@/ui/sheet/kit/ActionChip';
import { kitText } from '@/ui/sheet/kit/kitText';
import { useAttempt } from '@/ui/useAttempt';

/** The family's usual chores, given with one tap. */
export function ChoreChips({ child }: { child: FamilyMember }) {
  const { muted } = useThemeColor();
  const { data: tasks = [], refetch } = useTasks();
  const { mutateAsync: create } = useGiveChore();
  // There is no room for an error among the chips.
  const { busy, run } = useAttempt(CHECK_CONNECTION, {
    visible: false,
    onFailure: haptics.warning,
  });

  const { noteStop, goOnFrom } = useNextRow();
  const chores = choreTemplates(tasks, child.id);
  const titles = chores.map(({ title }) => title);

  const give: ChipProps['onGive'] = async (chore, requestKey, onListed) => {
    const isGiven = await run(async () => {
      await create({ ...chore, requestKey, childId: child.id });
      // Until the list has the task, its chip is still there and looks untouched.
      const { isSuccess } = await refetch({ cancelRefetch: false });
      if (isSuccess) onListed();
    });
    // The task is in the list above now, and its chip has unmounted.
    if (isGiven) goOnFrom(chore.title, titles, `Задание дано: ${chore.title}`, 'rewards');
  };

  if (chores.length === 0) return null;
  return (
    <View style={styles.chores}>
      <ThemedText variant="subhead" style={{ color: muted }}>
        Частые — одним касанием
      </ThemedText>
      <View style={styles.chips}>
        {chores.map((chore) => (
          <ChoreChip
            key={chore.title}
            chore={chore}
            name={child.displayName}
            disabled={busy}
            stop={(stop) => noteStop(chore.title, stop)}
            onGive={give}
          />
        ))}
      </View>
    </View>
  );
}

type ChipProps = {
  chore: ChoreTemplate;
  name: string;
  disabled: boolean;
  /** For `useNextRow`. */
  stop: Ref<ViewInstance>;
  onGive: (chore: ChoreTemplate, requestKey: string, onListed: () => void) => void;
};

function ChoreChip({ chore, name, disabled, stop, onGive }: ChipProps) {
  const palette = useThemeColor();
  const { title, stars } = chore;
  // Kept until the chore is in the list: after a lost response, another tap doesn't give it twice.
  const [requestKey, setRequestKey] = useState(newRequestKey);

  const press = () => {
    haptics.tap();
    onGive(chore, requestKey, () => setRequestKey(newRequestKey()));
  };

  return (
    <PressScale
      ref={stop}
      to={0.95}
      hitSlop={2}
      accessibilityRole="button"
      accessibilityLabel={`${name}: задание «${title}», ${starsLabel(stars)}`}
      disabled={disabled}
      onPress={press}
      style={[chipShape.chip, { backgroundColor: palette.track }, disabled && styles.disabled]}
    >
      <Text numberOfLines={1} style={[kitText.chip, chipShape.label, { color: palette.label }]}>
        {title}
      </Text>
      <View style={styles.stars}>
        <RewardStar size={13} />
        <Text style={[kitText.chip, { color: palette.accentText }]}>{stars}</Text>
      </View>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  chores: { gap: spacing.sm, marginTop: spacing.xs },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  stars: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  disabled: { opacity: 0.5 },
});
