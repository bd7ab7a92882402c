/*
 * Shows a plain text field, a password field with a validity check, and the reward stars in
 * several sizes. Both fields are controlled, so their text lives in this component.
 */
import { useState } from 'react';
import { useThemeColor } from '@/design';
import { EyeIcon } from '@/design/icons';
import { TextField } from '@/ui/fields/TextField';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { StarBadge } from '@/ui/rewards/StarBadge';
import { Sample } from '../Sample';

export const title = 'Текстовое поле и звезда';

export default function TextFields() {
  const palette = useThemeColor();
  const [note, setNote] = useState('');
  // The starting text has 4 characters, and 4 < 8 makes the field invalid from the first render.
  // The mark goes away at the eighth character and comes back if one is deleted.
  const [password, setPassword] = useState('семь');
  // The eye is only an icon without a handler, so the password stays hidden.
  return (
    <>
      <Sample name="TextField">
        <TextField
          label="Что не так"
          accessibilityLabel="Заметка для Тамиро"
          placeholder="Пара слов"
          value={note}
          onChangeText={setNote}
        />
        <TextField
          label="Новый пароль"
          secureTextEntry
          invalid={password.length < 8}
          appearDelay={80}
          value={password}
          onChangeText={setPassword}
          right={<EyeIcon size={22} color={palette.secondaryLabel} />}
        />
      </Sample>
      <Sample name="RewardStar" row>
        <RewardStar />
        <RewardStar size={32} dim />
        <RewardStar size={96} />
        <StarBadge count={3} />
        <StarBadge count={128} size="large" />
      </Sample>
    </>
  );
}
