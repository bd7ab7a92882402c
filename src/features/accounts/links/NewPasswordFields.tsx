import { StyleSheet, Text } from 'react-native';
import { pluralRu } from '@/contracts';
import { fontFamily, useThemeColor } from '@/design';
import { FieldGroup, GroupField } from '../kit';

export const PASSWORD_MIN_LENGTH = 8;

type Props = {
  password: string;
  onPassword: (password: string) => void;
  repeated: string;
  onRepeated: (password: string) => void;
  onSubmit: () => void;
  invalid: boolean;
  shakeKey: number;
};

/** A new password, typed twice, with word of how it is going beside each field. */
export function NewPasswordFields({
  password,
  onPassword,
  repeated,
  onRepeated,
  onSubmit,
  invalid,
  shakeKey,
}: Props) {
  const differs = repeated !== '' && repeated !== password;
  const missing = PASSWORD_MIN_LENGTH - password.length;

  return (
    <FieldGroup invalid={invalid || differs} shakeKey={shakeKey}>
      <GroupField
        label="Новый пароль"
        value={password}
        onChangeText={onPassword}
        placeholder="От 8 символов"
        secret
        autoComplete="new-password"
        autoFocus
        returnKeyType="next"
        aside={
          password !== '' && (
            <Note good={missing <= 0}>
              {missing > 0
                ? `Ещё ${missing} ${pluralRu(missing, 'символ', 'символа', 'символов')}`
                : 'Подходит'}
            </Note>
          )
        }
      />
      <GroupField
        label="Ещё раз"
        accessibilityLabel="Повтори пароль"
        value={repeated}
        onChangeText={onRepeated}
        placeholder="Повтори пароль"
        secret
        invalid={differs}
        autoComplete="new-password"
        returnKeyType="go"
        onSubmitEditing={onSubmit}
        aside={
          repeated !== '' && <Note good={!differs}>{differs ? 'Не совпадает' : 'Совпадает'}</Note>
        }
      />
    </FieldGroup>
  );
}

function Note({ good, children }: { good: boolean; children: string }) {
  const { success, secondaryLabel } = useThemeColor();
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[styles.note, { color: good ? success : secondaryLabel }]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
});
