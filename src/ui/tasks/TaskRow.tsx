import { type GestureResponderEvent, StyleSheet } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import type { Person } from '@/ui/records/PeopleMark';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { StarBadge } from '@/ui/rewards/StarBadge';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { CheckBox } from './CheckBox';

type CheckProps = {
  title: string;
  done: boolean;
  onToggle: () => void;
  toggleDisabled?: boolean;
  /** A screen reader goes on here: see `useNextRow`. */
  isNext?: boolean;
};

type Props = CheckProps & {
  meta?: string;
  metaDanger?: boolean;
  /** Opens the task. */
  onPress?: () => void;
  stars?: number | null;
  people?: Person[];
};

export function TaskRow({ metaDanger = false, stars, ...row }: Props) {
  const { onToggle, toggleDisabled, isNext, ...task } = row;
  return (
    <RecordRow
      {...task}
      titleLines={2}
      // Left to itself, a screen reader would read out the tick's name along with the row's.
      accessibilityLabel={spokenRecord({ ...task, details: task.meta, stars })}
      trailing={stars != null && <StarBadge count={stars} />}
      metaTone={metaDanger ? 'danger' : 'quiet'}
      lead={
        <TaskCheckbox
          title={task.title}
          done={task.done}
          onToggle={onToggle}
          toggleDisabled={toggleDisabled}
          isNext={isNext}
        />
      }
    />
  );
}

function TaskCheckbox({ title, done, onToggle, toggleDisabled = false, isNext }: CheckProps) {
  const readFirst = useReadFirst(isNext ? title : null);
  const toggle = () => {
    if (done) haptics.tap();
    else haptics.success();
    onToggle();
  };
  const press = (event: GestureResponderEvent) => {
    // Otherwise the tick would also open the task.
    event.stopPropagation();
    toggle();
  };

  return (
    <Press
      ref={readFirst}
      accessibilityRole="checkbox"
      aria-checked={done}
      accessibilityLabel={`${RECORD_LABELS.complete}: ${title}`}
      disabled={toggleDisabled}
      hitSlop={4}
      onPress={press}
      {...(!toggleDisabled && pressBySpace(toggle))}
      style={styles.target}
    >
      <CheckBox done={done} />
    </Press>
  );
}

const styles = StyleSheet.create({
  /** Wide enough for a thumb; the margins keep it from pushing the title aside. */
  target: {
    width: 44,
    height: 44,
    marginLeft: -8,
    marginRight: -4,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
