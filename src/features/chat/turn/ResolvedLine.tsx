/*
 * Shows a decided entry as a dot and a text in one rounded row. The outcome sets the icon, the
 * colours and the strikethrough. The row registers itself through `useAnswerStop`, so that the
 * screen reader can land on it when it replaces the entry's buttons.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useThemeColor } from '@/design';
import { CheckIcon, CloseIcon } from '@/design/icons';
import { heardAs } from '@/ui/spoken/heardAs';
import { useAnswerStop } from './answerStop';
import { sharedStyles } from './sharedStyles';

/** `done`: it was carried out. `dropped`: it wasn't. `struck`: it was undone afterwards. */
type Props = { text: string; outcome: 'done' | 'dropped' | 'struck' };

/** The line that remains of an entry once it is decided. */
export function ResolvedLine({ text, outcome }: Props) {
  const palette = useThemeColor();
  // Only `done` gets the check and the full text colour. `dropped` and `struck` share the cross
  // and the muted colour, and differ by the strikethrough and the spoken prefix.
  const isDone = outcome === 'done';
  const isStruck = outcome === 'struck';
  // Screen readers don't announce strikethrough text.
  const spoken = isStruck ? `Отменено: ${text}` : text;
  // The row is a single accessible element. Struck text is cut after two lines, but the label
  // still holds all of it.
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
