import { type Ref, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View, type ViewInstance } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { isReported } from '@/data/records/taskRules';
import { useSetTaskDone } from '@/data/records/tasks';
import { holdStill } from '@/ui/lists/useHeldStill';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { TouchMargin } from '@/ui/primitives/TouchMargin';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { tickRole } from '@/ui/tasks/tickRole';
import { launchStarFlight, type Measurable } from '../motion/starFlight';

const REACH = 6;

export type KidCheckProps = {
  task: CalendarEntry;
  onTick: (box: Measurable | null) => void;
  /** For `useNextRow`. */
  stop: Ref<ViewInstance>;
};

export function KidCheck({ task, stop, onTick }: KidCheckProps) {
  const [box, setBox] = useState<Measurable | null>(null);
  const { mutate: setDone, isPending } = useSetTaskDone();
  const isTicked = isReported(task);

  const toggle = () => {
    // Also for a tap that is ignored: the next one must not hit a neighbour.
    holdStill();
    if (isPending) return;
    if (isTicked) {
      haptics.tap();
    } else {
      haptics.success();
      onTick(box);
      // Stars that an adult has yet to grant don't fly.
      if (task.rewardStars && !task.needsCheck) launchStarFlight(box, task.rewardStars);
    }
    setDone({ eventId: task.id, done: !isTicked });
  };

  const press = (event: GestureResponderEvent) => {
    // Otherwise the press would also open the task.
    event.stopPropagation();
    toggle();
  };

  return (
    <Press
      ref={stop}
      {...tickRole(isTicked)}
      accessibilityLabel={`${isTicked ? 'Снять отметку' : 'Готово'}: ${task.title}`}
      hitSlop={REACH}
      onPress={press}
      {...pressBySpace(toggle)}
      style={styles.target}
    >
      <View ref={setBox} collapsable={false}>
        <CheckBox size={34} done={isTicked} />
      </View>
      <TouchMargin hitSlop={REACH} />
    </Press>
  );
}

const styles = StyleSheet.create({
  /** The margins align the visible box, not its touch target, with the card's padding. */
  target: {
    width: 48,
    height: 48,
    marginLeft: -7,
    marginRight: -5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
