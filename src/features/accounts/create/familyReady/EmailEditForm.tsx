import { StyleSheet, View } from 'react-native';
import { CtaButton, FieldGroup, GroupField, QuietAction } from '../../kit';
import { emailInput } from '../../kit/emailInput';
import { useShowFormEnd } from '../../kit/useShowFormEnd';

type Props = {
  email: string;
  onEmail: (email: string) => void;
  invalid: boolean;
  busy: boolean;
  onSubmit: () => void;
  onClose: () => void;
};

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
