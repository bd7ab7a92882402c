import { StyleSheet, Text, View } from 'react-native';
import { missingCharacters } from '@/contracts/rules/passwordLength';
import { fontFamily, useThemeColor } from '@/design';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { emailInput } from '@/ui/fields/emailInput';
import { nameInput } from '@/ui/fields/nameInput';
import { ADULT_ALIASES, AliasPicker } from '@/ui/members/aliases/AliasPicker';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { ConsentCheckbox, EntryTitle } from '../kit';
import { BigField, ColorCells } from '../stage';
import { type Answers, isEmail } from './creation';
import { IdeaChip } from './IdeaChip';

export type StepProps = {
  answers: Answers;
  onChange: (answers: Partial<Answers>) => void;
  /** The keyboard's own button goes on, too. */
  onNext: () => void;
  error: string | null;
  /** When the address has a sign-in already. */
  onSignIn?: () => void;
};

/** The keyboard stays up until the next question has come. */
const goesOn = { autoFocus: true, returnKeyType: 'next', submitBehavior: 'submit' } as const;

export function FamilyStep({ answers, onChange, onNext }: StepProps) {
  return (
    <>
      <EntryTitle
        beforeField
        title="Как назовём семью?"
        subtitle="Так её увидят все, кого ты позовёшь"
      />
      <BigField
        {...goesOn}
        {...nameInput}
        label="Название семьи"
        placeholder="Семья Ковалёвых"
        value={answers.family}
        onChangeText={(family) => onChange({ family })}
        autoCapitalize="sentences"
        autoComplete="off"
        onSubmitEditing={onNext}
      />
      <View style={styles.ideas}>
        {['Мы', 'Наша семья', 'Дом'].map((idea) => (
          <IdeaChip key={idea} label={idea} onPick={(family) => onChange({ family })} />
        ))}
      </View>
    </>
  );
}

export function NameStep({ answers, onChange, onNext }: StepProps) {
  return (
    <>
      <EntryTitle beforeField title="Как тебя зовут?" subtitle="Имя и цвет видят все в семье" />
      <BigField
        {...goesOn}
        {...nameInput}
        label="Имя"
        placeholder="Имя"
        value={answers.name}
        onChangeText={(name) => onChange({ name })}
        autoComplete="given-name"
        onSubmitEditing={onNext}
      />
    </>
  );
}

export function AliasStep({ answers, onChange }: StepProps) {
  const { surface } = useThemeColor();
  return (
    <>
      <EntryTitle
        title="Как тебя называют в семье?"
        subtitle="Роль — чтобы Тамиро понимал, о ком «мама» или «папа» в сообщениях"
      />
      <View style={styles.aliases}>
        <AliasPicker
          value={answers.aliases}
          onChange={(aliases) => onChange({ aliases })}
          suggestions={ADULT_ALIASES}
          tone={surface}
        />
      </View>
    </>
  );
}

export function ColorStep({ answers, onChange }: StepProps) {
  return (
    <>
      <EntryTitle title="Твой цвет" />
      <ColorCells value={answers.colorKey} onChange={(colorKey) => onChange({ colorKey })} />
    </>
  );
}

export function EmailStep({ answers, onChange, onNext }: StepProps) {
  const { email } = answers;
  return (
    <>
      <EntryTitle
        beforeField
        title="Чтобы вернуться с любого устройства"
        subtitle="Почта и пароль — вход в семью на телефоне, планшете и компьютере"
      />
      <BigField
        {...goesOn}
        {...emailInput}
        label="Почта"
        value={email}
        onChangeText={(typed) => onChange({ email: typed })}
        onSubmitEditing={onNext}
        hint={email.includes('@') && !isEmail(email) && <Hint text="проверь адрес" />}
      />
    </>
  );
}

export function PasswordStep({ answers, onChange, onNext, error, onSignIn }: StepProps) {
  const { password, consented } = answers;
  return (
    <>
      <EntryTitle beforeField title="Придумай пароль" />
      <BigField
        autoFocus
        secret
        label="Пароль"
        placeholder="От 8 символов"
        value={password}
        onChangeText={(typed) => onChange({ password: typed })}
        autoComplete="new-password"
        returnKeyType="go"
        onSubmitEditing={onNext}
        hint={<PasswordHint password={password} />}
      />
      <View style={styles.consent}>
        {error && <ErrorNote>{error}</ErrorNote>}
        {onSignIn && <QuietAction title="Войти с этой почтой" onPress={onSignIn} />}
        <ConsentCheckbox
          checked={consented}
          onToggle={(checked) => onChange({ consented: checked })}
        />
        <Hint text="Придёт письмо для подтверждения почты — пользоваться можно сразу." />
      </View>
    </>
  );
}

function PasswordHint({ password }: { password: string }) {
  const { successStrong } = useThemeColor();
  const missing = missingCharacters(password);
  if (password === '') return null;
  return missing ? <Hint text={missing} /> : <Hint text="Подходит" color={successStrong} />;
}

function Hint({ text, color }: { text: string; color?: string }) {
  const { secondaryLabel } = useThemeColor();
  return <Text style={[styles.hint, { color: color ?? secondaryLabel }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  ideas: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  aliases: { marginTop: 22 },
  consent: { marginTop: 12, gap: 10 },
  hint: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
});
