/*
 * Draws one button with two behaviours: in the close mode a cross on glass that calls onClose, in
 * the others an arrow on a filled circle that calls onSubmit. The mode comes from the parent, and
 * only the spoken summary of the record is read from the typed draft.
 */
import { StyleSheet } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { ArrowUpIcon, CloseIcon } from '@/design/icons';
import { BAR_HEIGHT } from '@/ui/barMetrics';
import { GlassFace } from '@/ui/primitives/GlassFace';
import { PressScale } from '@/ui/primitives/PressScale';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import type { ComposerActionMode } from '../draft/actionMode';
import { spokenTicket } from '../phrase/ticketTexts';
import { useTyped } from './typed';

/**
 * Both send and add show the arrow, so this label is what tells them apart for a screen reader.
 */
const LABELS = { close: 'Закрыть', send: 'Отправить', add: 'Добавить' };

type Props = {
  mode: ComposerActionMode;
  isBusy: boolean;
  onClose: () => void;
  onSubmit: () => void;
};

/** The round button beside the field: a cross until there is something to send. */
export function ComposerAction({ mode, isBusy, onClose, onSubmit }: Props) {
  const palette = useThemeColor();
  const closes = mode === 'close';
  // Only the arrow dims while busy. The cross keeps its full opacity and isn't announced as
  // disabled.
  const isDimmed = isBusy && !closes;
  // Without a screen reader, the button must not re-render with each keystroke.
  const hasScreenReader = useScreenReader();
  // A purchase is read without its title, and filter drops the false that stands in for it. An
  // empty title is dropped too, so the text never begins with a comma.
  const record = useTyped(({ draft, today, household }) =>
    hasScreenReader && mode === 'add' && draft
      ? [draft.kind !== 'purchase' && draft.title, spokenTicket(draft, today, household.members)]
          .filter(Boolean)
          .join(', ')
      : undefined,
  );

  return (
    <PressScale
      to={0.92}
      haptic
      accessibilityRole="button"
      accessibilityLabel={LABELS[mode]}
      // Not a hint, which people can switch off.
      accessibilityValue={{ text: record }}
      aria-disabled={isDimmed}
      aria-busy={isDimmed}
      onPress={closes ? onClose : onSubmit}
      style={[
        styles.circle,
        !closes && [styles.filled, { backgroundColor: palette.ink }],
        isDimmed && styles.dimmed,
      ]}
    >
      {closes ? (
        <GlassFace strong>
          <CloseIcon size={24} color={palette.label} />
        </GlassFace>
      ) : (
        <ArrowUpIcon size={26} color={palette.labelContrast} />
      )}
    </PressScale>
  );
}

const styles = StyleSheet.create({
  circle: { width: BAR_HEIGHT, height: BAR_HEIGHT, borderRadius: radius.full },
  filled: { alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.6 },
});
