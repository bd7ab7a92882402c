/*
 * Asks two questions in turn, with one `Question` component for both. The answers live in the
 * parent, and an answer to the first moves on to the second with no way back. The phrase is
 * reported as soon as it is given, the family's name only at the end.
 */
import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { BareInput } from '@/ui/fields/BareInput';
import { OnceRead, SCREEN_READING_MS } from '@/ui/sheet/OnceRead';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { CtaButton } from '@/ui/stage/CtaButton';

export type QuestionsProps = {
  /** Called with the first thing to remember, unless the person wrote nothing. */
  onPhrase: (phrase: string) => void;
  /**
   * Gets the trimmed name, which is not empty.
   */
  onNext: (family: string) => void;
};

/** Asks for something to remember, which can be skipped, and for the family's name, which can't. */
export function Questions({ onPhrase, onNext }: QuestionsProps) {
  const [phrase, setPhrase] = useState('');
  const [family, setFamily] = useState('');
  const [isPhraseAnswered, setPhraseAnswered] = useState(false);
  // Spaces alone count as nothing, both for the button's words and for the answer.
  const something = phrase.trim();
  const name = family.trim();

  // Moves on with or without a phrase, but reports only a real one.
  const answerPhrase = () => {
    if (something) onPhrase(something);
    setPhraseAnswered(true);
  };
  // The check is needed although the button is disabled without a name: the keyboard's own key
  // calls this as well.
  const answerFamily = () => {
    if (name) onNext(name);
  };

  // The two keys make React mount the second question anew. With one shared key, the input and the
  // wrappers that wait for a reader would carry their state over from the first.
  if (!isPhraseAnswered) {
    return (
      <Question
        key="phrase"
        title="Что нельзя забыть?"
        label="Что нельзя забыть"
        placeholder="В среду собрание в школе"
        maxLength={300}
        value={phrase}
        onChangeText={setPhrase}
        button={something ? 'Отдать Тамиро' : 'Пока нечего'}
        onAnswer={answerPhrase}
      />
    );
  }
  return (
    <Question
      key="family"
      title="Как назовём семью?"
      label="Название семьи"
      placeholder="Семья Ковалёвых"
      maxLength={40}
      value={family}
      onChangeText={setFamily}
      button="Дальше"
      isReady={name !== ''}
      onAnswer={answerFamily}
    />
  );
}

/**
 * Whatever isn't named here goes to the input. Its own label, style and submit handler come after
 * the spread, so a caller can't replace them.
 */
type QuestionProps = TextInputProps & {
  title: string;
  label: string;
  button: string;
  /**
   * Governs only the button. `onAnswer` must check for itself whether the answer will do.
   */
  isReady?: boolean;
  onAnswer: () => void;
};

function Question({ title, label, button, isReady = true, onAnswer, ...input }: QuestionProps) {
  const palette = useThemeColor();

  return (
    <View style={styles.question}>
      <ReadFirst
        // The first question fades in while the pill grows. A screen reader can't read it earlier.
        arrival={800}
        accessibilityRole="header"
        maxFontSizeMultiplier={1}
        style={[styles.title, { color: palette.label }]}
      >
        {title}
      </ReadFirst>
      <BareInput
        {...input}
        accessibilityLabel={label}
        maxFontSizeMultiplier={1.15}
        placeholderTextColor={palette.tertiaryLabel}
        returnKeyType="next"
        onSubmitEditing={onAnswer}
        style={[styles.input, { backgroundColor: palette.background }]}
      />
      {/* «Пока нечего» appears where «Создать семью» was, and a second tap would skip the question. */}
      <OnceRead ms={SCREEN_READING_MS}>
        <CtaButton title={button} disabled={!isReady} onPress={onAnswer} />
      </OnceRead>
    </View>
  );
}

const styles = StyleSheet.create({
  question: { gap: 14 },
  title: { fontSize: 33, lineHeight: 38, letterSpacing: -1, fontFamily: fontFamily.displaySemi },
  input: {
    height: 66,
    paddingHorizontal: 24,
    borderRadius: radius.full,
    fontSize: 17,
    fontFamily: fontFamily.textSemi,
  },
});
