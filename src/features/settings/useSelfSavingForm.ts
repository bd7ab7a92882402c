import { useFocusEffect } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from '@/data/stores/createStore';
import { mutationError, useAttempt } from '@/ui/useAttempt';
import { createSelfSavingForm, type Fields, type FormOptions } from './selfSavingForm';

const UNSAVED = 'Не удалось сохранить, попробуй ещё раз';

type Options<Values extends Fields> = Omit<FormOptions<Values>, 'onFailure'> & {
  /** Start of the toast if saving fails after the screen is gone: «Профиль не сохранился». */
  unsaved: string;
};

/** `stored`: the values in the session. The options are read on the first render only. */
export function useSelfSavingForm<Values extends Fields>(
  stored: Values,
  { unsaved, ...options }: Options<Values>,
) {
  const { fail } = useAttempt(UNSAVED, { unsaved });
  const [form] = useState(() => createSelfSavingForm(stored, { ...options, onFailure: fail }));
  const { edits, isSaving, failure } = useStore(form.state);

  useEffect(() => form.follow(stored));
  // The system's back button leaves the screen without blurring the field first.
  useFocusEffect(() => form.save);

  return {
    values: { ...stored, ...edits },
    isSaving,
    error: failure ? mutationError(failure, UNSAVED) : null,
    edit: form.edit,
    save: form.save,
  };
}
