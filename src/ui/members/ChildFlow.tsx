/*
 * Renders the two-step form for adding a child and holds no state of its own: the parent owns
 * `step`, the typed name, the aliases and `busy`, and gets every change back through a callback.
 * `ChildFlow` draws the progress bar and shows either the name step or the consent step beneath
 * it. Moving on, going back and confirming only call the parent, which has to change `step`
 * itself. While `busy` is set, both steps block the buttons that would leave them.
 */
import { StyleSheet, View } from 'react-native';
import { CONSENT_DOCUMENT_URL } from '@/contracts/constants';
import { radius, shadows, spacing, useThemeColor } from '@/design';
import { FilledField } from '@/ui/fields/FilledField';
import { nameInput } from '@/ui/fields/nameInput';
import { parseAliases } from '@/ui/members/aliases/aliases';
import { FadeIn } from '@/ui/motion/FadeIn';
import { Button } from '@/ui/primitives/Button';
import { DocumentLink } from '@/ui/primitives/DocumentLink';
import { TextLink } from '@/ui/primitives/TextLink';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { typeset } from '@/ui/typeset';
import { AliasPicker, CHILD_ALIASES } from './aliases/AliasPicker';

type NameProps = {
  name: string;
  busy: boolean;
  /**
   * Gets the raw text, spaces included. `onNext` passes nothing, so the parent goes on with what
   * it last received here.
   */
  onName: (name: string) => void;
  onNext: () => void;
  onCancel: () => void;
  /** How the child is called at home: words joined by commas. */
  aliases?: string;
  /** If absent, the flow doesn't ask how the child is called at home. */
  onAliases?: (aliases: string) => void;
  /** Opened from a sheet: the keyboard waits until the sheet has closed. */
  afterSheet?: boolean;
};

type ConsentProps = { busy: boolean; onConfirm: () => void; onBack: () => void };

/**
 * Both steps' props are required at all times, whatever `step` is, so the parent can switch steps
 * without changing anything else.
 */
type Props = NameProps &
  ConsentProps & {
    step: 'name' | 'consent';
    /** The parent already has a card around it. */
    embedded?: boolean;
  };

/** An adult adds a child: the name first, then the guardian's consent. */
export function ChildFlow({ step, embedded = false, ...props }: Props) {
  const palette = useThemeColor();

  // `key={step}` makes React mount a new `FadeIn` for each step, so the fade plays again on every
  // switch. Without the key, the second step would appear inside the old wrapper.
  return (
    <View style={[styles.flow, !embedded && [styles.card, { backgroundColor: palette.surface }]]}>
      <StepBar isLast={step === 'consent'} />
      <FadeIn key={step} duration={220} style={styles.step}>
        {step === 'name' ? <NameStep {...props} /> : <ConsentStep {...props} />}
      </FadeIn>
    </View>
  );
}

/**
 * The first segment is filled on both steps, the second only on the last one: «Шаг 1 из 2» shows
 * one dark segment, «Шаг 2 из 2» shows two.
 */
function StepBar({ isLast }: { isLast: boolean }) {
  const palette = useThemeColor();
  return (
    <View style={styles.stepBar}>
      <ThemedText variant="subhead">Шаг {isLast ? 2 : 1} из 2</ThemedText>
      <View style={styles.segments}>
        <View style={[styles.segment, { backgroundColor: palette.ink }]} />
        <View
          style={[styles.segment, { backgroundColor: isLast ? palette.ink : palette.separator }]}
        />
      </View>
    </View>
  );
}

function NameStep(props: NameProps) {
  // Aliases travel as one string but are edited as a list. 'Зайка, малой' is parsed into ['Зайка',
  // 'малой'], and picking «Сын» reports 'Зайка, малой, сын'. The space added by the join is
  // trimmed off at the next parse.
  const { name, busy, onName, onNext, onCancel, aliases = '', onAliases, afterSheet } = props;
  const palette = useThemeColor();
  // A name made of spaces alone trims to '' and doesn't count. The trimming is for this check
  // only: the parent's text stays as typed.
  const isReady = name.trim() !== '' && !busy;

  return (
    <>
      <ThemedText variant="heading" accessibilityRole="header">
        Как зовут ребёнка?
      </ThemedText>
      <FilledField
        {...nameInput}
        label="Имя ребёнка"
        fill={palette.track}
        value={name}
        onChangeText={onName}
        placeholder="Как зовут ребёнка"
        autoFocus={!afterSheet}
        focusSoon={afterSheet}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => {
          // The keyboard's Next key doesn't go through the button, so its `disabled` can't stop an
          // empty name or a second submit while busy. The same condition has to be checked here.
          if (isReady) onNext();
        }}
      />
      {onAliases && (
        <View style={styles.aliases}>
          <ThemedText variant="subhead">Как зовут дома</ThemedText>
          <AliasPicker
            value={parseAliases(aliases)}
            onChange={(list) => onAliases(list.join(', '))}
            suggestions={CHILD_ALIASES}
            tone={palette.track}
            placeholder="Зайка, малой, Лёвушка"
          />
        </View>
      )}
      <Button title="Дальше — согласие" onPress={onNext} disabled={!isReady} />
      <TextLink title="Отмена" onPress={onCancel} disabled={busy} />
    </>
  );
}

function ConsentStep({ busy, onConfirm, onBack }: ConsentProps) {
  const palette = useThemeColor();
  // The sentence is put together from three pieces: the opening bracket is in the first, the link
  // stands in the middle, and the closing bracket starts the last. Edit them together. The link
  // shows the address without its scheme but opens the full one.
  return (
    <>
      <ReadFirst variant="heading" accessibilityRole="header">
        Согласие законного представителя
      </ReadFirst>
      <ThemedText style={{ color: palette.secondaryLabel }}>
        {typeset(
          'Ты — законный представитель ребёнка и даёшь согласие на обработку персональных данных (полный текст — ',
        )}
        <DocumentLink
          title={CONSENT_DOCUMENT_URL.replace(/^https?:\/\//, '')}
          url={CONSENT_DOCUMENT_URL}
        />
        ). В записи будет зафиксировано, что согласие дал законный представитель.
      </ThemedText>
      <Button
        title={busy ? 'Добавляем…' : 'Даю согласие — добавить ребёнка'}
        onPress={onConfirm}
        loading={busy}
      />
      <Button title="Назад" variant="soft" onPress={onBack} disabled={busy} />
    </>
  );
}

const styles = StyleSheet.create({
  flow: { gap: spacing.md },
  card: {
    padding: spacing.md,
    borderRadius: radius.group,
    borderCurve: 'continuous',
    ...shadows.card,
  },
  stepBar: { gap: spacing.sm },
  segments: { flexDirection: 'row', gap: 6 },
  segment: { flex: 1, height: 4, borderRadius: radius.full },
  step: { gap: 12 },
  aliases: { gap: spacing.sm },
});
