/*
 * Lets the member pick a colour and saves it at once. The pick shows while it is pending, and a
 * failed save replaces the note under the palette with an error.
 */
import type { FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { MemberColorPicker } from '@/ui/colorPicker/MemberColorPicker';
import { takenColorKeys } from '@/ui/colorPicker/takenColorKeys';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { StatusLine } from '@/ui/settings/form';
import { useSave } from '../useSave';
import { Block } from './Block';

/** The one choice here that the whole family sees. */
export function MyColor({ member: { id, colorKey } }: { member: FamilyMember }) {
  const { family } = useSession();
  const { pending, error, save } = useSave('Не удалось изменить цвет, попробуй ещё раз');
  // With a stored key of 2 and a pending 5, the picker shows 5. Tapping 5 again sends nothing,
  // while tapping 2 is a real change back and is saved. `??` matters here: `||` would skip a
  // pending key of 0.
  const chosen = pending.colorKey ?? colorKey;
  return (
    <Block label="МОЙ ЦВЕТ В СЕМЬЕ" index={4}>
      <MemberColorPicker
        value={chosen}
        onChange={(picked) => picked !== chosen && save({ colorKey: picked })}
        takenBy={takenColorKeys(family, id)}
      />
      {error ? (
        <ErrorLine>{error}</ErrorLine>
      ) : (
        <StatusLine>Цвета с буквой уже заняты — у каждого в семье свой</StatusLine>
      )}
    </Block>
  );
}
