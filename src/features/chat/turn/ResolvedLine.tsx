import { StyleSheet, Text, View } from 'react-native';
import { useThemeColor } from '@/design';
import { CheckIcon, CloseIcon } from '@/design/icons';
import { heardAs } from '@/ui/spoken/heardAs';
import { useAnswerStop } from './answerStop';
import { sharedStyles } from './sharedStyles';

/** `done`: it happened. `dropped`: it didn't. `struck`: it had, and was taken back. */
type Props = { text: string; outcome: 'done' | 'dropped' | 'struck' };

/** What is left of an entry once it is decided. */
export function ResolvedLine({ text, outcome }: Props) {
  const palette = useThemeColor();
  const isDone = outcome === 'done';
  const isStruck = outcome === 'struck';
  // A line through the words can't be heard.
  const spoken = isStruck ? `Отменено: ${text}` : text;
  return (
    <View
      {...useAnswerStop()}
      accessible
      accessibilityLabel={spoken}
      {...heardAs(spoken)}
      style={[sharedStyles.resolvedLine, { backgroundColor: palette.surface }]}
    >
      <ResolvedDot done={isDone} />
      <Text
        numberOfLines={isStruck ? 2 : undefined}
        style={[
          sharedStyles.resolvedText,
          { color: isDone ? palette.label : palette.secondaryLabel },
          isStruck && styles.struck,
        ]}
      >
        {text}
      </Text>
    </View>
  );
}

export function ResolvedDot({ done }: { done: boolean }) {
  const { success, track, labelContrast, secondaryLabel } = useThemeColor();
  return (
    <View style={[sharedStyles.resolvedDot, { backgroundColor: done ? success : track }]}>
      {done ? (
        <CheckIcon size={14} color={labelContrast} />
      ) : (
        <CloseIcon size={14} color={secondaryLabel} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ struck: { textDecorationLine: 'line-through' } });
