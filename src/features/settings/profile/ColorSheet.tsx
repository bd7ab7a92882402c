/*
 * Offers the family's colours in a sheet and passes the picked key to its parent, which saves it
 * and closes the sheet. It keeps no state of its own: the ticked colour, the busy flag and the
 * error all come in as props.
 */
import { StyleSheet, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { MemberColorPicker } from '@/ui/colorPicker/MemberColorPicker';
import { takenColorKeys } from '@/ui/colorPicker/takenColorKeys';
import { SheetCaption } from '@/ui/sheet/kit/SheetCaption';
import { Sheet } from '@/ui/sheet/Sheet';

type Props = {
  visible: boolean;
  onClose: () => void;
  currentKey: number;
  onPick: (colorKey: number) => void;
  /**
   * Dims and disables the picker, so a second colour can't be picked while the first is being
   * saved.
   */
  busy: boolean;
  error: string | null;
};

export function ColorSheet({ visible, onClose, currentKey, onPick, busy, error }: Props) {
  const { member, family } = useSession();
  return (
    <Sheet visible={visible} title="Мой цвет в календаре" onClose={onClose}>
      <View style={busy && styles.busy}>
        <MemberColorPicker
          value={currentKey}
          onChange={onPick}
          takenBy={takenColorKeys(family, member?.id)}
          disabled={busy}
        />
      </View>
      {error && <SheetCaption danger>{error}</SheetCaption>}
      <SheetCaption>
        Цвет помечает тебя в календаре семьи: точки у дней, полосы на карточках, аватар.
      </SheetCaption>
    </Sheet>
  );
}

const styles = StyleSheet.create({ busy: { opacity: 0.5 } });
