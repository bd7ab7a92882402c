/*
 * Shows the family-name picker in several settings: plain, single choice, on glass and on the
 * entry stage, followed by the flow for adding a child. Each picker and the first child flow keep
 * their own state, so a change in one leaves the others alone. The last flow is fixed on the busy
 * consent step with empty handlers, so it can't be moved from there.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ENTRY_CANVAS, useThemeColor } from '@/design';
import { ADULT_ALIASES, AliasPicker, CHILD_ALIASES } from '@/ui/members/aliases/AliasPicker';
import { ChildFlow } from '@/ui/members/ChildFlow';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { EntryStageTheme } from '@/ui/stage/EntryStageTheme';
import { Sample } from '../Sample';

export const title = 'Как зовут дома';

export default function Aliases() {
  return (
    <>
      <Sample name="AliasPicker">
        <Picker initial={['мама', 'Мамуля', 'Александра Петр']} />
      </Sample>
      <Sample name="AliasPicker, single">
        <Picker initial={['папа']} single />
      </Sample>
      <Sample name="AliasPicker, on glass">
        <OnGlassContext value>
          <Picker initial={['дедушка', 'деда']} />
        </OnGlassContext>
      </Sample>
      <EntryStageTheme>
        <View style={{ backgroundColor: ENTRY_CANVAS, padding: 16 }}>
          <Picker initial={['бабушка', 'ба']} />
        </View>
      </EntryStageTheme>
      <Sample name="ChildFlow">
        <AddingChild />
      </Sample>
      <Sample name="ChildFlow, consent and busy">
        <ChildFlow
          step="consent"
          name="Лёва"
          busy
          onName={() => {}}
          onNext={() => {}}
          onBack={() => {}}
          onConfirm={() => {}}
          onCancel={() => {}}
        />
      </Sample>
    </>
  );
}

/**
 * Holds the value that `AliasPicker` edits. `initial` is read for the state only on mount, but the
 * suggestions are chosen from it on each render, so they depend on the starting names and not on
 * later edits.
 */
function Picker({ initial, single }: { initial: string[]; single?: boolean }) {
  const palette = useThemeColor();
  const [value, setValue] = useState(initial);
  return (
    <AliasPicker
      value={value}
      onChange={setValue}
      suggestions={initial.includes('сын') ? CHILD_ALIASES : ADULT_ALIASES}
      tone={palette.surface}
      single={single}
    />
  );
}

/**
 * Drives `ChildFlow` from local state, with no request behind it. Next leads from `name` to
 * `consent`, and both going back and confirming return to `name`. Cancelling clears the name but
 * leaves the step and the aliases as they are.
 */
function AddingChild() {
  const [step, setStep] = useState<'name' | 'consent'>('name');
  const [name, setName] = useState('');
  // One string with commas, unlike the arrays that `AliasPicker` takes above.
  const [aliases, setAliases] = useState('сын, Зайка');
  return (
    <ChildFlow
      step={step}
      name={name}
      busy={false}
      onName={setName}
      aliases={aliases}
      onAliases={setAliases}
      onNext={() => setStep('consent')}
      onBack={() => setStep('name')}
      onConfirm={() => setStep('name')}
      onCancel={() => setName('')}
    />
  );
}
