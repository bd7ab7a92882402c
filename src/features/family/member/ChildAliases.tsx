import { useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { useSaveAliases } from '@/data/family/memberChanges';
import { useThemeColor } from '@/design';
import { AliasPicker, CHILD_ALIASES } from '@/ui/members/aliases/AliasPicker';
import { Section } from '@/ui/screen/Section';
import { Pad, StatusLine } from '@/ui/settings/form';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

/** What a child is called at home. Every change is saved at once, one at a time. */
export function ChildAliases({ child }: { child: FamilyMember }) {
  const { track } = useThemeColor();
  const { mutateAsync: saveAliases } = useSaveAliases(child.id);
  /** Stands in for the stored words until the session brings it back. */
  const [chosen, setChosen] = useState<string[] | null>(null);
  const [isSaved, setSaved] = useState(false);
  const { run, error } = useAttempt('Не удалось сохранить, попробуй ещё раз', {
    onFailure: () => setChosen(null),
  });
  useOnChange(child.aliases.join(', '), () => setChosen(null));

  const save = (aliases: string[]) =>
    run(async () => {
      setChosen(aliases);
      setSaved(false);
      await saveAliases(aliases);
      setSaved(true);
    });

  return (
    <Section title="КАК ЗОВУТ ДОМА" index={2}>
      <Pad>
        <AliasPicker
          value={chosen ?? child.aliases}
          onChange={save}
          suggestions={CHILD_ALIASES}
          tone={track}
          placeholder="Зайка, малой, Лёвушка"
        />
        {error && <StatusLine danger>{error}</StatusLine>}
        {isSaved && <StatusLine>Сохранено</StatusLine>}
      </Pad>
    </Section>
  );
}
