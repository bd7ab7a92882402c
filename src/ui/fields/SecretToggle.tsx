/*
 * Provides the eye button of a password field and the state behind it. useSecret keeps whether the
 * password is shown and returns two sets of props: one for the input, one for the button. A press
 * speaks the new state, then flips it, and the input's secureTextEntry follows on the next render.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, type ViewStyle } from 'react-native';
import { useThemeColor } from '@/design';
import { EyeIcon, EyeOffIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { say } from '@/ui/spoken/say';

type Props = {
  isShown: boolean;
  onPress: () => void;
  size: number;
  /** Says which password, where there are several. */
  field?: string;
  style?: StyleProp<ViewStyle>;
};

export function SecretToggle({ isShown, onPress, size, field, style }: Props) {
  const { secondaryLabel } = useThemeColor();
  const Icon = isShown ? EyeOffIcon : EyeIcon;
  const toggle = () => {
    // isShown still holds the state before the press, so true means that the password is about to
    // be hidden.
    say(isShown ? 'Пароль скрыт' : 'Пароль виден');
    onPress();
  };
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={isShown ? 'Скрыть пароль' : 'Показать пароль'}
      accessibilityHint={field}
      hitSlop={8}
      onPress={toggle}
      style={[styles.toggle, style]}
    >
      <Icon size={size} color={secondaryLabel} />
    </Press>
  );
}

/** A password stays hidden until its owner asks to see it. */
export function useSecret(secret: boolean) {
  const [isShown, setShown] = useState(false);
  // Capitals and corrections stay off while the password is visible too, or the keyboard could
  // change what is typed.
  const hiding: TextInputProps = {
    secureTextEntry: !isShown,
    autoCapitalize: 'none',
    autoCorrect: false,
  };
  return {
    inputProps: secret ? hiding : undefined,
    toggleProps: { isShown, onPress: () => setShown(!isShown) },
  };
}

const styles = StyleSheet.create({
  toggle: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
