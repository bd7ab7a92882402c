/*
 * Renders one row of a field group: a label line, the input below it and, for secrets, a toggle at
 * the end. The row draws no border of its own; it reports focus and blur through the group's
 * context, and the group colours the shared card. A tap beside the text focuses the input through
 * the same ref that the parent may hold.
 */
import { type ReactNode, type RefObject, useRef } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { BareInput, type InputRef } from './BareInput';
import { useReportFocus } from './FieldGroup';
import { FocusArea } from './FocusArea';
import { SecretToggle, useSecret } from './SecretToggle';
import { useFocusAfterEnter } from './useFocusAfterEnter';

/**
 * onFocus and onBlur can't be passed, because the row needs both handlers for its reports to the
 * group.
 */
type Props = Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur'> & {
  /** Lets the parent focus this field. */
  ref?: RefObject<InputRef | null>;
  label: string;
  secret?: boolean;
  invalid?: boolean;
  /** A live hint at the end of the label's line. */
  aside?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

export function GroupField({
  ref,
  label,
  accessibilityLabel = label,
  secret = false,
  invalid = false,
  aside,
  autoFocus = false,
  style,
  ...rest
}: Props) {
  const { danger, muted } = useThemeColor();
  const ownRef = useRef<InputRef>(null);
  const input = ref ?? ownRef;
  // Called for ordinary fields too, since hooks must run on every render. Their inputProps are
  // undefined, and spreading that adds nothing. For a secret they follow the caller's props, so
  // these can't switch the hiding off.
  const { inputProps, toggleProps } = useSecret(secret);
  const reportFocus = useReportFocus();
  // autoFocus is taken out of the props above, so the input doesn't receive it and focus waits for
  // the timer.
  useFocusAfterEnter(input, autoFocus);

  return (
    <FocusArea input={input} style={[styles.row, style]}>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text aria-hidden style={[styles.label, { color: invalid ? danger : muted }]}>
            {label}
          </Text>
          {aside}
        </View>
        <BareInput
          ref={input}
          accessibilityLabel={accessibilityLabel}
          {...rest}
          {...inputProps}
          onFocus={() => reportFocus(true)}
          onBlur={() => reportFocus(false)}
          style={styles.input}
        />
      </View>
      {secret && <SecretToggle {...toggleProps} size={22} style={styles.toggle} />}
    </FocusArea>
  );
}

/**
 * The toggle is 44 wide around an icon of 22, which leaves 11 empty on each side. The margin of
 * -10 makes up for that: the icon ends 18 - 10 + 11 = 19 from the row's edge, close to the text's
 * inset of 18.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 18,
    paddingVertical: 12,
  },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  label: { flexShrink: 1, fontSize: 13, lineHeight: 17, fontFamily: fontFamily.textSemi },
  input: { minHeight: 26, fontSize: 17, lineHeight: 22, fontFamily: fontFamily.textSemi },
  toggle: { marginRight: -10 },
});
