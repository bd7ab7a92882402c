/*
 * Edits a child's home names with a picker that saves on each change. The picker shows the newest
 * list still in flight, and `child.aliases` once none is, so quick taps build on one another
 * instead of on stale data. A line below reports the error or the success of a save.
 */
import { useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { useSaveAliases } from '@/data/family/memberChanges';
import { useThemeColor } from '@/design';
import { AliasPicker, CHILD_ALIASES } from '@/ui/members/aliases/AliasPicker';
import { Section } from '@/ui/screen/Section';
import { NewsLine, Pad } from '@/ui/settings/form';
import { useAttempt } from '@/ui/useAttempt';

/** What a child is called at home. Every change is saved at once, one after another. */
export function ChildAliases({ child }: { child: FamilyMember }) {
  const { track } = useThemeColor();
  const { mutateAsync: saveAliases } = useSaveAliases(child.id);
  /** The lists that are being saved, oldest first. The last one includes every tap. */
  const [asked, setAsked] = useState<readonly string[][]>([]);
  const [isSaved, setSaved] = useState(false);
  const { run, error, clearError } = useAttempt('Не удалось сохранить, попробуй ещё раз', {
    many: true,
  });

  const save = async (aliases: string[]) => {
    clearError();
    setSaved(false);
    setAsked((before) => [...before, aliases]);
    setSaved(await run(() => saveAliases(aliases)));
    // Compares by reference, so only this call's list leaves the queue. With [A, B] in flight, A
    // finishing leaves [B] and the picker stays on B.
    setAsked((before) => before.filter((one) => one !== aliases));
  };

  return (
    <Section title="КАК ЗОВУТ ДОМА" index={2}>
      <Pad>
        <AliasPicker
          value={asked.at(-1) ?? child.aliases}
          onChange={save}
          suggestions={CHILD_ALIASES}
          tone={track}
          placeholder="Зайка, малой, Лёвушка"
        />
        {error && <NewsLine danger>{error}</NewsLine>}
        {isSaved && <NewsLine>Сохранено</NewsLine>}
      </Pad>
    </Section>
  );
}
