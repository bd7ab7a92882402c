/*
 * Warns what the deletion of a family takes with it and unlocks the button once the typed name
 * matches. If the caller asks for it, the password is required too. The card starts nothing
 * itself: it passes the confirmed request to `onDelete`, and `busy` comes back from the caller
 * while that runs. The typed texts live in this card and are gone when it unmounts.
 */
import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { isSameName } from '@/contracts/rules/nameKey';
import { spacing, useThemeColor } from '@/design';
import { BareInput } from '@/ui/fields/BareInput';
import { Button } from '@/ui/primitives/Button';
import { TextLink } from '@/ui/primitives/TextLink';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Section } from '@/ui/screen/Section';
import { inputStyles, Pad } from '@/ui/settings/form';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { typesetSmall } from '@/ui/typeset';

type Props = {
  familyName: string;
  busy: boolean;
  /**
   * The caller decides this. The text beside the password field explains it by a mail address that
   * isn't confirmed yet.
   */
  needsPassword: boolean;
  hasChildren: boolean;
  /**
   * The password is given only if `needsPassword` is set, and is undefined otherwise.
   */
  onDelete: (password?: string) => void;
  onClose: () => void;
};

/** Asks for the family's name, which nobody types by accident. */
export function ConfirmDeletionCard({
  familyName,
  busy,
  needsPassword,
  hasChildren,
  onDelete,
  onClose,
}: Props) {
  const [typedName, setTypedName] = useState('');
  const [password, setPassword] = useState('');
  // Uses the shared rule for names instead of `===`, so what counts as the same name is decided in
  // `nameKey`.
  const isNamed = isSameName(typedName, familyName);
  // Without `needsPassword` the name is enough. With it, a matching name and an empty password
  // still leave the button disabled. Here the password only has to be present; whether it is right
  // shows after `onDelete`.
  const isReady = isNamed && (!needsPassword || password !== '');

  // While `busy`, the link that closes the card is disabled as well, so the card can't be
  // dismissed from here during the request.
  return (
    <Section title="ОПАСНАЯ ЗОНА">
      <Pad style={styles.card}>
        <ReadFirst variant="body">
          {typesetSmall(
            'Удалятся все события, задачи и сообщения семьи, а участники потеряют к ней доступ. Данные сотрутся через сутки: до истечения срока удаление можно отменить.',
          )}
        </ReadFirst>
        {hasChildren && (
          <ThemedText>
            {typesetSmall('Профили детей сотрутся тоже, вместе с их делами, звёздами и призами.')}
          </ThemedText>
        )}
        <ConfirmInput
          label={`НАБЕРИ «${familyName.toUpperCase()}» ДЛЯ ПОДТВЕРЖДЕНИЯ`}
          accessibilityLabel="Название семьи для подтверждения удаления"
          value={typedName}
          onChangeText={setTypedName}
        />
        {needsPassword && (
          <>
            <ThemedText variant="subhead">
              {typesetSmall('Почта ещё не подтверждена — подтверди удаление паролем от входа.')}
            </ThemedText>
            <ConfirmInput
              label="Пароль"
              accessibilityLabel="Пароль от входа для подтверждения удаления"
              value={password}
              onChangeText={setPassword}
              secureTextEntry
              autoComplete="current-password"
            />
          </>
        )}
        <Button
          title={busy ? 'Запускаем…' : 'Запустить удаление'}
          loading={busy}
          disabled={!isReady}
          onPress={() => onDelete(needsPassword ? password : undefined)}
        />
        <TextLink title="Отменить" disabled={busy} onPress={onClose} />
      </Pad>
    </Section>
  );
}

/**
 * The order of the props matters. Capitals and autocorrection are off by default, as they would
 * alter a typed name or password, but a caller can override both because `input` is spread after
 * them. `style` comes after the spread, so a caller's style would be replaced. The visible label
 * is a separate text, which is why callers also pass an `accessibilityLabel`.
 */
function ConfirmInput({ label, ...input }: TextInputProps & { label: string }) {
  const { chevron } = useThemeColor();
  return (
    <View style={styles.field}>
      <ThemedText variant="eyebrow">{typesetSmall(label)}</ThemedText>
      <BareInput
        autoCapitalize="none"
        autoCorrect={false}
        {...input}
        style={[inputStyles.input, inputStyles.confirm, styles.input, { borderColor: chevron }]}
      />
    </View>
  );
}

/**
 * The input's 44 is a minimum, so larger text can make the field taller.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  field: { gap: spacing.xs },
  input: { minHeight: 44 },
});
