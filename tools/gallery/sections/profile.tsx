/*
 * Shows the member colour picker for one person of a small fixed family. The chosen key is local
 * state, and the family doesn't change with it.
 */
import { useState } from 'react';
import { MemberColorPicker } from '@/ui/colorPicker/MemberColorPicker';
import { takenColorKeys } from '@/ui/colorPicker/takenColorKeys';
import { Sample } from '../Sample';

export const title = 'Профиль';

const family = {
  members: [
    { id: 'vera', colorKey: 0, displayName: 'Вера' },
    { id: 'gleb', colorKey: 1, displayName: 'Глеб' },
    { id: 'grandma', colorKey: 4, displayName: '👵 Бабушка' },
  ],
};

/**
 * Starts at 0, the colour that `vera` has in the family, and hers is the id given to
 * `takenColorKeys`.
 */
export default function Profile() {
  const [colorKey, setColorKey] = useState(0);
  return (
    <Sample name="MemberColorPicker">
      <MemberColorPicker
        value={colorKey}
        onChange={setColorKey}
        takenBy={takenColorKeys(family, 'vera')}
      />
    </Sample>
  );
}
