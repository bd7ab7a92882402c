import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { text, useMotionReduced, useThemeColor } from '@/design';
import { SecretToggle, useSecret } from '@/ui/fields/SecretToggle';
import { TextField } from '@/ui/fields/TextField';
import { ThemedText } from '@/ui/primitives/ThemedText';

type Props = Omit<ComponentProps<typeof TextField>, 'right' | 'invalid'> & {
  /** What is wrong with this password. */
  problem?: string | false | null;
  /** Stands there while nothing is wrong. */
  hint?: string | null;
};

/** A password, hidden until its owner asks to see it. */
export function PasswordField({ problem, hint, ...field }: Props) {
  const { inputProps, toggleProps } = useSecret(true);
  return (
    <View style={styles.field}>
      <TextField
        {...inputProps}
        {...field}
        invalid={Boolean(problem)}
        right={<SecretToggle {...toggleProps} size={22} />}
      />
      {problem && <Problem text={problem} />}
      {hint && !problem && (
        <ThemedText variant="caption" accessibilityLiveRegion="polite" style={styles.line}>
          {hint}
        </ThemedText>
      )}
    </View>
  );
}

function Problem({ text: words }: { text: string }) {
  const { danger } = useThemeColor();
  const still = useMotionReduced();
  return (
    <Animated.Text
      entering={still ? undefined : FadeInDown.duration(200)}
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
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
