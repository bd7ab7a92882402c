/*
 * Draws the buttons that decide an open card: add, correct and reject in one row, and below it a
 * button for each similar event that a record could replace. Apart from correcting, which goes to
 * the parent through `onFill`, each tap sends one request through `run`. While a request is
 * pending they are all disabled, so a card isn't decided twice.
 */
import { use } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { CardPayload } from '@/contracts/chat/cards';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { ChevronRightIcon, CloseIcon, PencilIcon } from '@/design/icons';
import { aloud } from '@/time/aloud';
import { formatWhen } from '@/time/delivery/whenText';
import { useNow } from '@/time/useNow';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { PressScale } from '@/ui/primitives/PressScale';
import { usePressed } from '@/ui/usePressed';
import { cardInWords } from '../../../model/heardOf';
import { AnswerContext, sharedStyles } from '../../../turn';
import { type ActionsProps, actionStyles, CircleButton, TickDisc } from './pieces';

/**
 * Shared by the main button and the two circles, so that the row stays even. For the main button
 * it is a minimum, as a label in large type may wrap.
 */
const HEIGHT = 54;
/** On a narrower phone, the label needs the space of the tick. */
const ROOM_FOR_TICK = { one: 350, several: 384 };

type Props = ActionsProps & { payload: CardPayload; onFill: () => void };

export function DecisionActions({ payload, pending, run, onFill }: Props) {
  // Each pair of a record and a similar event gets its own row: two records with 2 and 1 similar
  // events make three. The row's key joins both ids, because the same event may resemble two
  // records.
  const { records, timezone } = payload;
  const palette = useThemeColor();
  // Read on every render, so the tick follows a rotation. At a width of 360, a single record keeps
  // it (350 is enough), while several records lose it (384 is needed).
  const { width } = useWindowDimensions();
  // Handed to the main button as its ref, which lets the surrounding answer reach that button.
  const { decision } = use(AnswerContext);
  // The spoken summary words its dates from this moment, so it has to move on while the card stays
  // open.
  const now = useNow();
  const here = useZoneHere();
  // Confirming and rejecting send no index and cover the whole card, so with several records the
  // labels say «все».
  const isSeveral = records.length > 1;
  const label = isSeveral ? 'Добавить все' : 'Добавить';

  return (
    <View style={actionStyles.block}>
      <View style={actionStyles.row}>
        <PressScale
          ref={decision}
          haptic
          accessibilityRole="button"
          accessibilityLabel={label}
          // Not a hint, which people can switch off.
          accessibilityValue={{ text: aloud(cardInWords(payload, now, here)) }}
          aria-busy={pending}
          aria-disabled={pending}
          disabled={pending}
          onPress={() => {
            // Felt at the tap, before the request is answered, so it doesn't prove that anything
            // was saved.
            haptics.success();
            run({ action: 'confirm' });
          }}
          style={[styles.confirm, { backgroundColor: palette.ink }, pending && styles.busy]}
        >
          {width >= ROOM_FOR_TICK[isSeveral ? 'several' : 'one'] && (
            <TickDisc fill={palette.accent} color={palette.accentContrast} />
          )}
          <Text style={[styles.confirmLabel, { color: palette.labelContrast }]}>{label}</Text>
        </PressScale>
        <CircleButton
          label="Поправить"
          size={HEIGHT}
          disabled={pending}
          onPress={onFill}
          style={{ borderWidth: 1.5, borderColor: palette.separator }}
        >
          <PencilIcon size={22} color={palette.label} />
        </CircleButton>
        <CircleButton
          label={isSeveral ? 'Не надо — отклонить все' : 'Не надо'}
          size={HEIGHT}
          disabled={pending}
          onPress={() => run({ action: 'reject' })}
          style={{ backgroundColor: palette.track }}
        >
          <CloseIcon size={20} color={palette.secondaryLabel} />
        </CircleButton>
      </View>
      {records.flatMap(({ recordIndex, similarEvents }) =>
        similarEvents.map(({ eventId, startsAt, hasExplicitTime }) => (
          <RowButton
            key={`${recordIndex} ${eventId}`}
            label={`Заменить запись от ${formatWhen({ startsAt, hasExplicitTime, timezone }, here)}`}
            disabled={pending}
            onPress={() => run({ action: 'move', recordIndex, eventId })}
          />
        )),
      )}
    </View>
  );
}

type RowProps = { label: string; disabled: boolean; onPress: () => void };

/**
 * The full-width button for replacing an event. The label takes the free width and can wrap, since
 * the row has a minimum height instead of a fixed one.
 */
function RowButton({ label, disabled, onPress }: RowProps) {
  const palette = useThemeColor();
  // The handlers are spread on the button to track the finger, and `pressed` only changes the
  // background.
  const { pressed, pressHandlers } = usePressed();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      {...pressHandlers}
      style={[
        actionStyles.row,
        styles.rowButton,
        { backgroundColor: pressed ? palette.separator : palette.track },
        disabled && actionStyles.dimmed,
      ]}
    >
      <Text style={[sharedStyles.flex, styles.rowLabel, { color: palette.label }]}>{label}</Text>
      <ChevronRightIcon size={16} color={palette.chevron} />
    </Press>
  );
}

/**
 * The main button takes the width that the two circles leave, and its label may shrink, so a
 * narrow phone wraps the text instead of pushing the circles out.
 */
const styles = StyleSheet.create({
  confirm: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: HEIGHT,
    paddingHorizontal: 8,
    borderRadius: radius.full,
  },
  busy: { opacity: 0.6 },
  confirmLabel: {
    ...text.heading,
    flexShrink: 1,
    textAlign: 'center',
    fontFamily: fontFamily.textBold,
  },
  rowButton: {
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: radius.lg,
    borderCurve: 'continuous',
  },
  rowLabel: { ...text.body, fontFamily: fontFamily.textSemi },
});
