/*
 * The form for correcting the email address while its confirmation is pending. It keeps no state:
 * the parent holds the text, the invalid and busy flags, and does the sending.
 */
import { StyleSheet, View } from 'react-native';
import { emailInput } from '@/ui/fields/emailInput';
import { FieldGroup } from '@/ui/fields/FieldGroup';
import { GroupField } from '@/ui/fields/GroupField';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { useShowFormEnd } from '@/ui/screen/formScroll';
import { CtaButton } from '@/ui/stage/CtaButton';

type Props = {
  email: string;
  onEmail: (email: string) => void;
  invalid: boolean;
  busy: boolean;
  onSubmit: () => void;
  onClose: () => void;
};

/**
 * The button waits for an «@», but the keyboard's send key calls onSubmit with whatever is typed,
 * so the parent has to check the address. submitBehavior keeps the field focused after sending,
 * ready for another correction.
 */
export function EmailEditForm({ email, onEmail, invalid, busy, onSubmit, onClose }: Props) {
  useShowFormEnd();

  return (
    <View style={styles.form}>
      <FieldGroup invalid={invalid}>
        <GroupField
          {...emailInput}
          label="Новая почта"
          value={email}
          onChangeText={onEmail}
          invalid={invalid}
          autoFocus
          returnKeyType="send"
          submitBehavior="submit"
          onSubmitEditing={onSubmit}
        />
      </FieldGroup>
      <CtaButton
        title="Отправить на новый адрес"
        tone="soft"
        onPress={onSubmit}
        disabled={!email.includes('@')}
        loading={busy}
      />
      <QuietAction title="Оставить как есть" onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 8 } });
