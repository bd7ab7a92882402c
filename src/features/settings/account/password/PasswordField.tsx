import type { ComponentProps } from 'react';
import { StyleSheet, type TextProps, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { text, useMotionReduced, useThemeColor } from '@/design';
import { SecretToggle, useSecret } from '@/ui/fields/SecretToggle';
import { TextField } from '@/ui/fields/TextField';
import { useSpokenAtRest } from '@/ui/fields/useSpokenAtRest';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = Omit<ComponentProps<typeof TextField>, 'right' | 'invalid'> & {
  /** What is wrong with the password. */
  problem?: string | false | null;
  /** Shown if there is no problem. */
  hint?: string | null;
};

/** A password, hidden until its owner asks to see it. */
export function PasswordField({ problem, hint, ...field }: Props) {
  const { inputProps, toggleProps } = useSecret(true);
  const isWrong = Boolean(problem);
  const words = problem || hint || null;
  // Only a new password has hints. It is accepted once there are none left.
  const outcome = words ?? (hint === null ? 'Подходит' : null);
  const news = {
    ...useSpokenAtRest(field.value ? outcome : null, field.value, isWrong),
    // Screen readers say it with the field.
    importantForAccessibility: 'no',
  } as const;
  return (
    <View style={styles.field}>
      <TextField
        {...inputProps}
        {...field}
        accessibilityHint={words ?? undefined}
        invalid={isWrong}
        right={<SecretToggle {...toggleProps} field={field.label} size={22} />}
      />
      {problem && <Problem {...news} text={problem} />}
      {hint && !problem && (
        <ThemedText {...news} variant="caption" style={styles.line}>
          {hint}
        </ThemedText>
      )}
    </View>
  );
}

function Problem({ text: words, ...news }: TextProps & { text: string }) {
  const { danger } = useThemeColor();
  const still = useMotionReduced();
  return (
    <Animated.Text
      entering={still ? undefined : FadeInDown.duration(200)}
      {...news}
      style={[text.caption, styles.line, { color: danger }]}
    >
      {words}
    </Animated.Text>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  line: { paddingHorizontal: 18 },
});
