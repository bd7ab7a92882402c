import { StyleSheet, View } from 'react-native';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { ActionChip } from '@/ui/sheet/kit';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { useSpoken } from '@/ui/spoken/useSpoken';

type Props = {
  title: string;
  titleLines?: number;
  meta: string;
  /** The label of the chip that agrees. */
  yes: string;
  busy: boolean;
  /** An answered request fades, and leaves a moment later. */
  isOpen: boolean;
  error: string | null;
  onAnswer: (agrees: boolean) => void;
};

/** A request that is answered by yes or no. An error stays until the next answer. */
export function QuestionRow(props: Props) {
  const { title, titleLines, meta, yes, busy, isOpen, error, onAnswer } = props;
  const disabled = busy || !isOpen;
  useSpoken(error);
  return (
    <View style={!isOpen && styles.answered}>
      <RecordRow
        title={title}
        titleLines={titleLines}
        meta={error ?? meta}
        metaLines={3}
        metaTone={error ? 'danger' : 'quiet'}
        accessibilityLabel={spokenRecord({ title, details: error ?? meta })}
        actions={
          <OnceRead style={styles.answers}>
            <ActionChip
              label="Нет"
              subject={title}
              disabled={disabled}
              onPress={() => onAnswer(false)}
            />
            <ActionChip
              active
              label={yes}
              subject={title}
              disabled={disabled}
              onPress={() => onAnswer(true)}
            />
          </OnceRead>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  answers: { flexDirection: 'row', gap: 8 },
  answered: { opacity: 0.5 },
});
