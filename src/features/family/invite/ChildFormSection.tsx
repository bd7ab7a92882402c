/*
 * Holds the step and the typed name for ChildFlow, so the name survives going back from consent.
 * The name is trimmed when it is handed to onAdd.
 */
import { useState } from 'react';
import { ChildFlow } from '@/ui/members/ChildFlow';
import { Appear } from '@/ui/screen/Appear';
import { InSight } from '@/ui/screen/InSight';
import { useSystemBack } from '@/ui/screen/useSystemBack';

type Props = { busy: boolean; onAdd: (name: string) => void; onCancel: () => void };

export function ChildFormSection({ busy, onAdd, onCancel }: Props) {
  const [step, setStep] = useState<'name' | 'consent'>('name');
  const [name, setName] = useState('');

  // Returning true marks the press as handled. While busy it does nothing, from consent it returns
  // to the name, and from the name it cancels.
  useSystemBack(() => {
    if (busy) return true;
    if (step === 'consent') setStep('name');
    else onCancel();
    return true;
  });

  return (
    <InSight subject={step}>
      <Appear>
        <ChildFlow
          afterSheet
          step={step}
          name={name}
          busy={busy}
          onName={setName}
          onNext={() => setStep('consent')}
          onBack={() => setStep('name')}
          onConfirm={() => onAdd(name.trim())}
          onCancel={onCancel}
        />
      </Appear>
    </InSight>
  );
}
