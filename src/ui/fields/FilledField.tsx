import { StyleSheet, Text, type TextInputProps } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useRim } from '@/ui/stage/useRim';
import { BareInput, type InputRef } from './BareInput';
import { FocusArea } from './FocusArea';
import { useFocusAfterEnter } from './useFocusAfterEnter';

type Props = Omit<TextInputProps, 'style'> & {
  label: string;
  fill: string;
  /** Replaces `autoFocus` under a sheet that is still closing: no keyboard would open there. */
  focusSoon?: boolean;
};

/** A text field among chips, filled like them. */
export function FilledField({ label, fill, focusSoon = false, ...input }: Props) {
  const palette = useThemeColor();
  const rim = useRim();
  // The button that has opened the sheet may be gone, and with it the place to return to.
  const ref = useReadFirst<InputRef>(focusSoon ? 'now' : null);
  useFocusAfterEnter(ref, focusSoon);

  return (
    <FocusArea input={ref} style={[styles.field, rim, { backgroundColor: fill }]}>
      <Text aria-hidden style={[styles.label, { color: palette.secondaryLabel }]}>
        {label}
      </Text>
      <BareInput
        accessibilityLabel={label}
        placeholderTextColor={palette.tertiaryLabel}
        {...input}
        ref={ref}
        style={styles.input}
      />
    </FocusArea>
  );
}

const styles = StyleSheet.create({
  field: {
    paddingHorizontal: 18,
    paddingVertical: 12,
    gap: 4,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  label: { fontSize: 13, lineHeight: 17, fontFamily: fontFamily.textSemi },
  input: { minHeight: 26, fontSize: 17, fontFamily: fontFamily.textSemi },
});
