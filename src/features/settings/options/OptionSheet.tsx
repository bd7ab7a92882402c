/*
 * Shows a sheet with one button per option and keeps no state of its own. The caller decides
 * whether it is visible, which option is current and when it is busy. A tap is only reported,
 * through onSelect.
 */
import { Button } from '@/ui/primitives/Button';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';

export type OptionSheetProps<Value> = {
  visible: boolean;
  busy: boolean;
  onClose: () => void;
  /**
   * The sheet doesn't close itself after a tap, so the handler has to see to that.
   */
  onSelect: (value: Value) => void;
};

type Props<Value> = OptionSheetProps<Value> & {
  title: string;
  caption?: string;
  /**
   * Values must be unique, as each one is also its button's React key.
   */
  options: readonly { value: Value; label: string }[];
  current: Value;
};

/** A choice of one option. The current one is ticked. */
export function OptionSheet<Value extends string | number>({
  visible,
  title,
  caption,
  options,
  current,
  busy,
  onClose,
  onSelect,
}: Props<Value>) {
  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
      {caption && <SheetCaption>{caption}</SheetCaption>}
      {options.map(({ value, label }) => (
        <Button
          key={value}
          variant={value === current ? 'primary' : 'soft'}
          title={label}
          checked={value === current}
          disabled={busy}
          onPress={() => onSelect(value)}
        />
      ))}
    </Sheet>
  );
}
