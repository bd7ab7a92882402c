/*
 * Draws the first step of joining by invite: the code field, what is known about the code, and a
 * way to repeat a check. The checking itself happens in `model`, and this step turns its state
 * into words. A child's personal code adds a block with their name and family, because they sign
 * in straight from here. Other people go on to further questions, so an error from joining is
 * shown here only for a child.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { InviteCheckResult } from '@/contracts/auth';
import { calmEnter, fontFamily, useMotionReduced, useThemeColor } from '@/design';
import { CodeInput } from '@/ui/fields/code/CodeInput';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { PressScale } from '@/ui/primitives/PressScale';
import { Appear } from '@/ui/screen/Appear';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';
import { EntryTitle } from '../kit';
import type { InviteSubmit } from './useInviteSubmit';

type Props = {
  model: InviteSubmit;
  code: string;
  onCode: (code: string) => void;
  /** Whether the code came with an invite link. */
  isLinked: boolean;
  /**
   * Set by the code field when letters of another alphabet are typed, and kept by the caller. It
   * changes the hint only while the code is incomplete.
   */
  foreign: boolean;
  onForeign: (foreign: boolean) => void;
};

/**
 * A linked code is already filled in, so the field doesn't take focus and the keyboard stays out
 * of the way.
 */
export function CodeStep({ model, code, onCode, isLinked, foreign, onForeign }: Props) {
  // `rejected` is about the code and `error` about joining. The field turns invalid for the first,
  // and for the second only if a child is known, since otherwise the error belongs to a later
  // step.
  const { kind, child, rejected, error, shake } = model;
  return (
    <>
      <EntryTitle
        beforeField={!isLinked}
        title="Тебя позвали в семью"
        subtitle={inviteSubtitle(isLinked, kind)}
        step={1}
      />
      <Appear index={2} style={styles.code}>
        <CodeInput
          value={code}
          onChange={onCode}
          invalid={rejected !== null || (child !== null && error !== null)}
          shakeKey={shake}
          autoFocus={!isLinked}
          onForeignLetters={onForeign}
        />
        {rejected ? (
          <ErrorNote>{rejected}</ErrorNote>
        ) : (
          <CodeHint full={model.full} checking={model.checking} child={child} foreign={foreign} />
        )}
        <CheckRetry model={model} />
      </Appear>
      {child && <ChildEnterBlock child={child} error={error} />}
    </>
  );
}

/**
 * Goes from the most to the least that is known: a child's code, another valid code, then no
 * result yet. For an inviter «Оля» and a family «Дом» it starts with «Оля зовёт в семью «Дом».»;
 * without an inviter's name, with «Тебя зовут в семью «Дом».».
 */
export function inviteSubtitle(isLinked: boolean, kind: InviteCheckResult | null): string {
  if (kind?.kind === 'child') {
    return isLinked
      ? 'Код из ссылки уже на месте — осталось войти.'
      : 'Это твой код — осталось войти.';
  }
  const rest = 'Осталось представиться. Детям вход подтвердит взрослый из семьи.';
  if (kind) {
    const invitation = kind.inviterName ? `${kind.inviterName} зовёт` : 'Тебя зовут';
    return `${invitation} в семью «${kind.familyName}». ${rest}`;
  }
  // Reached while the code is incomplete, unchecked or refused, so the text must not claim that
  // the code is valid.
  return isLinked
    ? `Код из ссылки уже на месте. ${rest}`
    : 'Введи код из приглашения — из ссылки он подставится сам.';
}

type HintProps = Pick<InviteSubmit, 'full' | 'checking' | 'child'> & { foreign: boolean };

/**
 * Takes the place of the hint only while nothing is rejected; a refusal is shown instead of it,
 * never beside it.
 */
function CodeHint({ full, checking, child, foreign }: HintProps) {
  const { label, secondaryLabel } = useThemeColor();
  const words = hintText({ full, checking, child, foreign });
  // The subtitle announces the result for a complete code.
  const news = useSpoken(foreign && !full ? words : null);
  return (
    <Text
      {...news}
      // The field itself says how long a code is.
      importantForAccessibility={full || foreign ? 'auto' : 'no'}
      style={[styles.hint, { color: full ? label : secondaryLabel }]}
    >
      {words}
    </Text>
  );
}

function hintText({ full, checking, child, foreign }: HintProps) {
  // Completeness is tested first: a full code shows the progress of its check even if `foreign` is
  // still set.
  if (!full) {
    return foreign
      ? 'В коде только латиница и цифры — переключи раскладку'
      : '6 букв и цифр, регистр не важен';
  }
  if (checking) return 'Проверяю код…';
  // Without a child this promises more questions. It relies only on no child being known, not on
  // the check having succeeded, so a failed check can show it above the retry button.
  return child ? 'Это твой личный код' : 'Дальше — пара вопросов о тебе';
}

/**
 * Offers to repeat a check that got no final answer. `useInviteKind` gives a rate limit its own
 * `rejected` message, so here only a failed check adds a sentence, and a limited one gets just the
 * button.
 */
function CheckRetry({ model }: { model: InviteSubmit }) {
  const { secondaryLabel, label } = useThemeColor();
  const { checkFailed, checkLimited, retryCheck } = model;
  if (!checkFailed && !checkLimited) return null;

  return (
    <View style={styles.retry}>
      {checkFailed && (
        <SpokenText isAlert style={[styles.hint, { color: secondaryLabel }]}>
          {'Не получилось проверить код. '}
        </SpokenText>
      )}
      <PressScale accessibilityRole="button" hitSlop={14} onPress={retryCheck}>
        <Text style={[styles.hint, styles.link, { color: label }]}>Повторить</Text>
      </PressScale>
    </View>
  );
}

/**
 * Here `child` can't be null: `CodeStep` renders the block only once a child is known.
 */
type ChildProps = { child: NonNullable<InviteSubmit['child']>; error: string | null };

/** A child with a personal code only has to confirm, because the family already knows them. */
function ChildEnterBlock({ child, error }: ChildProps) {
  const { label, secondaryLabel } = useThemeColor();
  // With reduced motion the block appears at once, without the entering animation.
  const still = useMotionReduced();
  return (
    <Animated.View
      entering={still ? undefined : calmEnter().duration(300)}
      style={styles.childBlock}
    >
      <Text style={[styles.childTitle, { color: label }]}>
        {child.memberName}, это твой вход в семью «{child.familyName}»
      </Text>
      <Text style={[styles.childText, { color: secondaryLabel }]}>
        {typesetSmall(
          child.grownUp
            ? 'Твой профиль на месте: записи, заметки и цвет — всё как было.'
            : 'Тебя уже добавили, согласие дал родитель. Внутри — твои дела, напоминания и общий календарь. Потом можно подключить почту и Telegram.',
        )}
      </Text>
      {error && <ErrorNote>{error}</ErrorNote>}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  code: { marginTop: 24, gap: 12 },
  hint: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
  retry: { flexDirection: 'row', flexWrap: 'wrap' },
  link: { fontFamily: fontFamily.textBold, textDecorationLine: 'underline' },
  childBlock: { marginTop: 20, gap: 8 },
  childTitle: { fontSize: 17, lineHeight: 23, fontFamily: fontFamily.textBold },
  childText: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
});
