/*
 * Shows a sheet of actions in which those with a confirm question need two taps. The first tap
 * arms a row and puts the question in place of its label; the second runs the action. MenuSheet
 * remembers the armed and the last run row by label, and MenuRow turns this into text, colour and
 * speech. Visibility, busy and error belong to the caller, who also has to close the sheet after
 * an action.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { useSpokenAtRest } from '@/ui/fields/useSpokenAtRest';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { usePressed } from '@/ui/usePressed';

export type MenuAction = {
  /**
   * Serves as the React key and identifies the armed and running rows, so it has to be unique
   * within a menu.
   */
  label: string;
  /** The question after the first tap. The second tap confirms it. */
  confirm?: string;
  /** Whether the action can't be chosen yet. */
  isWaiting?: boolean;
  onPress: () => void;
};

type Props = {
  visible: boolean;
  title: string;
  actions: readonly MenuAction[];
  busy: boolean;
  error: string | null;
  onClose: () => void;
};

export function MenuSheet({ visible, title, actions, busy, error, onClose }: Props) {
  const { surface } = useThemeColor();
  // Holds one label at most: arming another row disarms the previous one.
  const [armed, setArmed] = useState<string | null>(null);
  // busy applies to the whole sheet. This tells which row shows the waiting text.
  const [lastRun, setLastRun] = useState<string | null>(null);
  // An action changes the rows. While the sheet closes, it keeps the ones that it had.
  const [rows, setRows] = useState(actions);
  // Setting state while rendering makes React render again at once. It ends there, because rows is
  // then the same array as actions.
  if (visible && !busy && rows !== actions) setRows(actions);

  const press = ({ label, confirm, onPress }: MenuAction) => {
    if (confirm && armed !== label) {
      haptics.warning();
      setArmed(label);
      return;
    }
    // Disarmed before the action runs, so a retry after an error asks the question again.
    setArmed(null);
    setLastRun(label);
    onPress();
  };

  const close = () => {
    // Without this, the menu would open next time with a row still armed, one tap from running.
    setArmed(null);
    onClose();
  };

  return (
    <Sheet visible={visible} title={title} titleLines={2} onClose={close}>
      <View style={[styles.group, { backgroundColor: surface }]}>
        {rows.map((action, index) => (
          <MenuRow
            key={action.label}
            label={action.label}
            question={action.label === armed ? action.confirm : undefined}
            isRunning={busy && action.label === lastRun}
            isDestructive={action.confirm !== undefined}
            first={index === 0}
            disabled={busy || action.isWaiting === true}
            onPress={() => press(action)}
          />
        ))}
      </View>
      {error !== null && <SheetCaption danger>{error}</SheetCaption>}
    </Sheet>
  );
}

type RowProps = {
  label: string;
  question: string | undefined;
  isRunning: boolean;
  isDestructive: boolean;
  first: boolean;
  disabled: boolean;
  onPress: () => void;
};

function MenuRow(props: RowProps) {
  const { label, question, isRunning, isDestructive, first, disabled, onPress } = props;
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  // The waiting text wins over the question, and the question over the label.
  const text = isRunning ? 'Секунду…' : (question ?? label);
  const heard = useSpoken(question ?? null);
  // A quick answer would cut it off.
  useSpokenAtRest(isRunning ? text : null);

  return (
    <Press
      {...pressHandlers}
      accessibilityRole="button"
      accessibilityLabel={text}
      {...heard}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.row,
        !first && { borderTopWidth: StyleSheet.hairlineWidth, borderColor: palette.separator },
        pressed && { backgroundColor: palette.track },
        disabled && styles.disabled,
      ]}
    >
      <Text
        style={[
          styles.text,
          isDestructive
            ? { color: palette.danger, fontFamily: fontFamily.textBold }
            : { color: palette.label, fontFamily: fontFamily.textMedium },
        ]}
      >
        {text}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  group: { borderRadius: radius.group, borderCurve: 'continuous', overflow: 'hidden' },
  row: {
    minHeight: 56,
    paddingHorizontal: spacing.md,
    paddingVertical: 12,
    justifyContent: 'center',
  },
  disabled: { opacity: 0.6 },
  text: { fontSize: 16, lineHeight: 21, textAlign: 'center' },
});
