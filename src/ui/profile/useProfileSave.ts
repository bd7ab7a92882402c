import { useEffect, useEffectEvent, useState } from 'react';
import type { Attempt } from '@/ui/useAttempt';
import type { ProfileChange } from './profileDraft';
import type { ProfileForm } from './useProfileForm';

type Props = {
  form: ProfileForm;
  action: Attempt;
  save: (change: ProfileChange) => Promise<unknown>;
  /** The server has everything that stands in the form. */
  onSaved?: () => void;
};

/**
 * Gives the function that saves the form. It may be called at any time, also right after a
 * setter: what is typed or tapped while a save is on its way goes out when that one ends.
 */
export function useProfileSave({ form, action, save, onSaved }: Props) {
  const [next, setNext] = useState<'rest' | 'save' | 'check'>('rest');
  const { busy } = action;

  const proceed = useEffectEvent(() => {
    setNext('rest');
    const change = form.unsaved;
    if (!change) {
      if (next === 'check') onSaved?.();
      return;
    }
    form.beginSubmit();
    action.run(
      () => save(change),
      () => {
        form.markSaved();
        setNext('check');
      },
    );
  });

  useEffect(() => {
    if (next !== 'rest' && !busy) proceed();
  }, [next, busy]);

  return () => setNext('save');
}
