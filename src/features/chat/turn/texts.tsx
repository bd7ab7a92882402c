/*
 * Renders the text of an answer: its words, a quieter note and the error of an action. Words and
 * note register as stops for the screen reader through `useAnswerStop`, while the error is marked
 * as an alert instead. `heardAs` gets the text as it came, and only the displayed string is
 * typeset.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, text, useThemeColor } from '@/design';
import { heardAs } from '@/ui/spoken/heardAs';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { typesetSmall } from '@/ui/typeset';
import { useAnswerStop } from './answerStop';
import { sharedStyles } from './sharedStyles';

export function AssistantText({ strong, children }: { strong?: boolean; children: ReactNode }) {
  const { label } = useThemeColor();
  // Children other than a plain string, such as nested elements, are shown as given.
  return (
    <Text
      {...heardAs(children)}
      {...useAnswerStop()}
      selectable
      style={[styles.words, strong && styles.strong, { color: label }]}
    >
      {typeof children === 'string' ? typesetSmall(children) : children}
    </Text>
  );
}

/** A note under an entry: «Уже не отменить: прошли сутки.» */
export function EntryNote({ text }: { text: string }) {
  const { secondaryLabel } = useThemeColor();
  return (
    <Text
      {...heardAs(text)}
      {...useAnswerStop()}
      style={[sharedStyles.error, { color: secondaryLabel }]}
    >
      {typesetSmall(text)}
    </Text>
  );
}

/** The error of the last action. Renders nothing without one. */
export function EntryError({ error }: { error: string | null }) {
  const { danger } = useThemeColor();
  // This comes after the hook, because React needs the same hooks on every render.
  if (error === null) return null;
  return (
    <SpokenText isAlert style={[sharedStyles.error, { color: danger }]}>
      {typesetSmall(error)}
    </SpokenText>
  );
}

const styles = StyleSheet.create({
  /** Aligns the first line with Тамиро's head. */
  words: { ...text.body, paddingTop: 3 },
  strong: { fontFamily: fontFamily.textSemi },
});
