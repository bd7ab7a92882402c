/*
 * A settings row that asks before it acts. A press only sets `isAsking`, which opens the sheet;
 * `onConfirm` runs from the sheet's action button, and `onClose` clears the flag.
 */
import { useState } from 'react';
import { ConfirmSheet, type ConfirmSpec } from './ConfirmSheet';
import type { RowBodyProps } from './RowBody';
import { SettingsRow } from './SettingsRow';

type Props = Pick<RowBodyProps, 'label' | 'sublabel'> & {
  icon?: RowBodyProps['icon'];
  confirm: ConfirmSpec;
  onConfirm: () => void;
  disabled?: boolean;
  /** For steps that can be undone and need no red. */
  neutral?: boolean;
};

/**
 * `neutral` changes the row alone: the sheet keeps its red dots and its danger button. The spoken
 * name joins both texts, "A" and "B" to "A. B"; since it then contains the sublabel, `SettingsRow`
 * adds no hint that would repeat it.
 */
export function ConfirmRow({
  icon = 'logout',
  label,
  sublabel,
  confirm,
  onConfirm,
  disabled,
  neutral = false,
}: Props) {
  const [isAsking, setAsking] = useState(false);
  return (
    <>
      <SettingsRow
        icon={icon}
        tone={neutral ? 'ink' : 'danger'}
        danger={!neutral}
        label={label}
        sublabel={sublabel}
        trailing="none"
        disabled={disabled}
        accessibilityLabel={[label, sublabel].filter(Boolean).join('. ')}
        onPress={() => setAsking(true)}
      />
      <ConfirmSheet
        visible={isAsking}
        spec={confirm}
        onConfirm={onConfirm}
        onClose={() => setAsking(false)}
      />
    </>
  );
}
