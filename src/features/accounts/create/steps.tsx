/*
 * Draws the questions for creating a family, one component per step. The steps hold no answers of
 * their own: they show what is in `answers` and report each edit through `onChange`, so the caller
 * owns the state and merges the changes. Steps with a text field pass `onNext` to the keyboard's
 * button without checking the answer first. Whether the person may go on is therefore for the
 * caller to decide.
 */
import { StyleSheet, Text, type TextProps, View } from 'react-native';
import { missingCharacters } from '@/contracts/rules/passwordLength';
import { fontFamily, useThemeColor } from '@/design';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { emailInput } from '@/ui/fields/emailInput';
import { nameInput } from '@/ui/fields/nameInput';
import { useSpokenAtRest } from '@/ui/fields/useSpokenAtRest';
import { ADULT_ALIASES, AliasPicker } from '@/ui/members/aliases/AliasPicker';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { typesetSmall } from '@/ui/typeset';
import { ConsentCheckbox, EntryTitle } from '../kit';
import { BigField, ColorCells } from '../stage';
import { type Answers, isEmail } from './creation';
import { IdeaChip } from './IdeaChip';

/**
 * Shared by all the steps, though each takes only what it needs. Just the password step reads
 * `error` and `onSignIn`, so an error set during another step isn't shown by that step.
 */
export type StepProps = {
  answers: Answers;
  /**
   * Gets only the changed fields, such as `{ name }`. The caller has to merge them into the rest,
   * or the other answers would be lost.
   */
  onChange: (answers: Partial<Answers>) => void;
  /** Also called by the keyboard's «next» button. */
  onNext: () => void;
  error: string | null;
  /** Set if the email address already has an account. */
  onSignIn?: () => void;
};

/** Keeps the keyboard open until the next question appears. */
const goesOn = { autoFocus: true, returnKeyType: 'next', submitBehavior: 'submit' } as const;

/**
 * A tapped idea goes through the same `onChange` as typing, so it replaces the whole name instead
 * of adding to it, and it doesn't move on to the next step.
 */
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

/**
 * Spreads `goesOn` before `nameInput`, so where both set the same prop, the one from `nameInput`
 * wins. Props written out after them win over both.
 */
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

/**
 * Takes no `onNext`, and neither does the color step, so going on from here is left to the
 * caller's own controls.
 */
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
  // Waits for an «@» before judging the address: «anna» gives no hint yet, since the person is
  // probably still typing. From the «@» on, the hint stays until `isEmail` accepts the text. It
  // only advises and doesn't block `onNext`.
  const slip = email.includes('@') && !isEmail(email) ? 'проверь адрес' : undefined;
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
        accessibilityHint={slip}
        hint={slip && <TypingHint text={slip} typed={email} />}
      />
    </>
  );
}

/**
 * Uses `returnKeyType` «go» instead of spreading `goesOn`. The consent checkbox is here too, but
 * the keyboard's button calls `onNext` whether or not it is checked, so the caller must look at
 * `consented`.
 */
export function PasswordStep({ answers, onChange, onNext, error, onSignIn }: StepProps) {
  const { password, consented } = answers;
  const { successStrong } = useThemeColor();
  // Holds the text about what is still missing, or nothing once the password is long enough. The
  // hint then changes to «Подходит» in the success color. An empty field shows no visible hint,
  // although its accessibility hint is still set from this value.
  const missing = missingCharacters(password);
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
        accessibilityHint={missing ?? undefined}
        hint={
          password !== '' && (
            <TypingHint
              text={missing ?? 'Подходит'}
              typed={password}
              color={missing ? undefined : successStrong}
            />
          )
        }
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

type HintProps = TextProps & { text: string; color?: string };

/**
 * `style` comes after the spread, so a style passed in by a caller is replaced, not merged.
 * Without a `color` the text falls back to the secondary one.
 */
function Hint({ text, color, ...rest }: HintProps) {
  const { secondaryLabel } = useThemeColor();
  return (
    <Text {...rest} style={[styles.hint, { color: color ?? secondaryLabel }]}>
      {typesetSmall(text)}
    </Text>
  );
}

/** Feedback on the text typed above. Screen readers say it with the field. */
const TypingHint = ({ typed, ...hint }: HintProps & { typed: string }) => (
  <Hint {...useSpokenAtRest(hint.text, typed)} {...hint} importantForAccessibility="no" />
);

const styles = StyleSheet.create({
  ideas: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  aliases: { marginTop: 22 },
  consent: { marginTop: 12, gap: 10 },
  hint: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
});
