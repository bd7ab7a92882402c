import { StyleSheet } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import type { Person } from '@/ui/records/PeopleMark';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { StarBadge } from '@/ui/rewards/StarBadge';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { CheckBox } from './CheckBox';
import { Tick } from './Tick';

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
  return (
    <Tick
      ref={useReadFirst(isNext ? title : null)}
      label={`${done ? RECORD_LABELS.reopen : RECORD_LABELS.complete}: ${title}`}
      checked={done}
      disabled={toggleDisabled}
      hitSlop={4}
      onToggle={onToggle}
      style={styles.target}
    >
      <CheckBox done={done} />
    </Tick>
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
