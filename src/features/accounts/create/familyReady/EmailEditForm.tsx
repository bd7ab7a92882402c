import { StyleSheet, View } from 'react-native';
import { CtaButton, FieldGroup, GroupField, QuietAction } from '../../kit';

type Props = {
  email: string;
  onEmail: (email: string) => void;
  invalid: boolean;
  busy: boolean;
  onSubmit: () => void;
  onClose: () => void;
};

export function EmailEditForm({ email, onEmail, invalid, busy, onSubmit, onClose }: Props) {
  return (
    <View style={styles.form}>
      <FieldGroup invalid={invalid}>
        <GroupField
          label="Новая почта"
          value={email}
          onChangeText={onEmail}
          invalid={invalid}
          placeholder="vera@pochta.ru"
          autoFocus
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
          textContentType="emailAddress"
          keyboardType="email-address"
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
