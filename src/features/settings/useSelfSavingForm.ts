import { useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useEffect, useState } from 'react';
import { tokenOf } from '@/data/session/tokenOf';
import { useMe } from '@/data/session/useMe';
import { useStore } from '@/data/stores/createStore';
import { draftAt } from '@/data/stores/drafts';
import { mutationError, useAttempt } from '@/ui/useAttempt';
import { createSelfSavingForm, type Fields, type FormOptions } from './selfSavingForm';

const UNSAVED = 'Не удалось сохранить, попробуй ещё раз';

type Form<Values extends Fields> = ReturnType<typeof createSelfSavingForm<Values>>;

type Options<Values extends Fields> = FormOptions<Values> & {
  /** The member or family that the values belong to. */
  id: string;
  /** Start of the toast if saving fails after the screen is gone: «Профиль не сохранился». */
  unsaved: string;
};

/** `stored`: the values in the session. The options are read on the first render only. */
export function useSelfSavingForm<Values extends Fields>(
  stored: Values,
  { id, unsaved, ...options }: Options<Values>,
) {
  const client = useQueryClient();
  const { memberId } = useMe();
  const { fail } = useAttempt(UNSAVED, { unsaved });
  const [kept] = useState(() => draftAt<Form<Values> | null>(`self-saving ${id}`, null));
  const [form] = useState(() => {
    const last = kept.get();
    // On a slow line, people return to the screen before it has saved. A new form would show the old
    // values, and send them with the next change.
    if (last?.state.get().isSaving) return last;
    return createSelfSavingForm(stored, {
      ...options,
      async send(news, shown) {
        // A retry may come after a sign-out, and must not change whoever has signed in since.
        await tokenOf(client, memberId);
        return options.send(news, shown);
      },
    });
  });
  const { edits, isSaving, failure } = useStore(form.state);

  useEffect(() => kept.set(form), [kept, form]);
  // The screen that shows the form now also shows its failures.
  useEffect(() => form.tellFailuresTo(fail));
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
