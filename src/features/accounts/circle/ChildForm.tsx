/*
 * Collects a child's name and aliases, asks for consent in a second step and then adds the child.
 * The state lives here while `ChildFlow` draws the steps, so going back from consent keeps what
 * was typed. The trimmed name is also reported upwards through a context as it changes.
 */
import { createContext, use, useEffect, useState } from 'react';
import { View } from 'react-native';
import { type AddedChild, useAddChild } from '@/data/family/memberChanges';
import { spacing } from '@/design';
import { parseAliases } from '@/ui/members/aliases/aliases';
import { ChildFlow } from '@/ui/members/ChildFlow';
import { useShowFormPart } from '@/ui/screen/formScroll';
import { useAttempt } from '@/ui/useAttempt';
import { StatusText } from '../kit/StatusText';

/** Tells the parent screen the typed name of a child who isn't added yet, or an empty text. */
export const TypedChildContext = createContext((_name: string) => {});

type Props = { onAdded: (child: AddedChild) => void; onCancel: () => void };

export function ChildForm({ onAdded, onCancel }: Props) {
  const { mutateAsync: addChild } = useAddChild();
  const { busy, error, run } = useAttempt('Не удалось добавить ребёнка, попробуй ещё раз', {
    haptic: true,
  });
  const [step, setStep] = useState<'name' | 'consent'>('name');
  const [name, setName] = useState('');
  const [aliases, setAliases] = useState('');
  const form = useShowFormPart(step);

  const tellTyped = use(TypedChildContext);
  // The cleanup runs before each new report and on unmount, so the parent stops seeing a typed
  // name once the form is cancelled or the child has been added.
  useEffect(() => {
    tellTyped(name.trim());
    return () => tellTyped('');
  }, [name, tellTyped]);

  // `onAdded` waits for the mutation, so a failed request leaves the form and its text in place
  // for another try. A name typed as « Лев » is sent as «Лев».
  const add = async () =>
    onAdded(await addChild({ name: name.trim(), aliases: parseAliases(aliases) }));

  return (
    <View ref={form} collapsable={false} style={{ gap: spacing.sm }}>
      <ChildFlow
        embedded
        step={step}
        name={name}
        onName={setName}
        aliases={aliases}
        onAliases={setAliases}
        busy={busy}
        onNext={() => setStep('consent')}
        onBack={() => setStep('name')}
        onCancel={onCancel}
        onConfirm={() => run(add)}
      />
      {error && <StatusText danger>{error}</StatusText>}
    </View>
  );
}
