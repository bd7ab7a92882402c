import type { ReactNode, Ref } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import type { Person } from '@/ui/records/PeopleMark';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { StarBadge } from '@/ui/rewards/StarBadge';
import { readerActions } from '@/ui/spoken/readerActions';
import { CheckBox } from './CheckBox';
import { Tick } from './Tick';

type Props = {
  title: string;
  done: boolean;
  onToggle: () => void;
  toggleDisabled?: boolean;
  meta?: string;
  metaDanger?: boolean;
  /** Opens the task. */
  onPress?: () => void;
  stars?: number | null;
  people?: Person[];
};

export function TaskRow(props: Props) {
  const { title, done, onToggle, toggleDisabled = false } = props;
  return (
    <Line
      {...props}
      lead={
        <Tick
          label={tickLabel(done, title)}
          checked={done}
          disabled={toggleDisabled}
          hitSlop={4}
          onToggle={onToggle}
          style={[styles.target, toggleDisabled && !done && styles.locked]}
        >
          <CheckBox done={done} />
        </Tick>
      }
    />
  );
}

type SpokenProps = Props & {
  /** For `useNextRow`. */
  stop: Ref<ViewInstance>;
};

/** For screen readers: a single stop, which ticks the task. The menu of actions opens it. */
export function SpokenTaskRow({ stop, ...props }: SpokenProps) {
  const { done, onToggle, toggleDisabled, onPress } = props;
  const box = (
    <View style={[styles.target, toggleDisabled && !done && styles.locked]}>
      <CheckBox done={done} />
    </View>
  );
  if (toggleDisabled) return <Line {...props} lead={box} />;
  return (
    <Tick
      ref={stop}
      goesOn
      label={tickLabel(done, inWords(props))}
      checked={done}
      onToggle={onToggle}
      {...readerActions({ Открыть: onPress })}
    >
      <Line {...props} onPress={undefined} lead={box} />
    </Tick>
  );
}

type LineProps = Omit<Props, 'onToggle' | 'toggleDisabled'> & { lead: ReactNode };

function Line({ title, done, meta, metaDanger = false, onPress, stars, people, lead }: LineProps) {
  return (
    <RecordRow
      title={title}
      titleLines={2}
      // Fits «Сделано — ждёт проверки» beside its stars on a narrow phone.
      metaLines={2}
      done={done}
      meta={meta}
      metaTone={metaDanger ? 'danger' : 'quiet'}
      people={people}
      trailing={stars != null && <StarBadge count={stars} />}
      lead={lead}
      // Otherwise a screen reader would read the tick's label along with the row's.
      accessibilityLabel={onPress && inWords({ title, meta, people, stars })}
      onPress={onPress}
    />
  );
}

const tickLabel = (done: boolean, task: string) =>
  `${done ? RECORD_LABELS.reopen : RECORD_LABELS.complete}: ${task}`;

const inWords = ({ meta, ...task }: Pick<Props, 'title' | 'meta' | 'people' | 'stars'>) =>
  spokenRecord({ ...task, details: meta });

const styles = StyleSheet.create({
  /** A touch target as wide as a thumb. The margins keep it from pushing the title aside. */
  target: {
    width: 44,
    height: 44,
    marginLeft: -8,
    marginRight: -4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  locked: { opacity: 0.5 },
});
