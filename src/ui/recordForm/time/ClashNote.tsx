/*
 * Warns that a participant is already busy at the chosen time and, if a free time is known, offers
 * to move there. It changes nothing itself: the button hands `shiftTo` to `onShift`, and the note
 * goes away once the parent no longer passes a clash.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamily, spacing, useThemeColor } from '@/design';
import type { ClashInfo } from '@/time/recordForm/busy';
import { timeLabel, type WallTime } from '@/time/recordForm/wallTime';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';
import type { FormMembers } from '../members';
import { formStyles } from '../pieces/formStyles';

type Props = { clash: ClashInfo; members: FormMembers; onShift: (time: WallTime) => void };

export function ClashNote({ clash: { memberId, from, shiftTo }, members, onShift }: Props) {
  const { surface, conflict } = useThemeColor();
  // A participant may be absent from the map, so a general word stands in for the name.
  const name = members.get(memberId)?.displayName ?? 'Участник';
  // One string serves both speech and display, but only the displayed copy goes through
  // `typesetSmall`. `from` is inserted as it is, so it has to arrive ready to read.
  const text = `${name}: в это время уже есть событие с ${from}.`;
  return (
    <View
      {...useSpoken(text, true)}
      style={[formStyles.block, styles.note, { backgroundColor: surface, borderColor: conflict }]}
    >
      <ThemedText variant="bodyMedium" style={{ color: conflict }}>
        {typesetSmall(text)}
      </ThemedText>
      {shiftTo && (
        <Press accessibilityRole="button" hitSlop={11} onPress={() => onShift(shiftTo)}>
          <ThemedText style={styles.shift}>Сдвинуть на {timeLabel(shiftTo)}</ThemedText>
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  note: { paddingVertical: 12, borderWidth: 2, alignItems: 'flex-start', gap: spacing.sm },
  shift: { fontFamily: fontFamily.textBold, textDecorationLine: 'underline' },
});
