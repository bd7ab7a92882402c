import { useState } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { leaveFor } from '@/shell/leaveFor';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTitle } from '../kit';

/** One person, one family: to answer this invite, a member has to leave their phone's session. */
export function SwitchFamilyPanel({ familyName }: { familyName?: string }) {
  const { signOut } = useSession();
  const [isLeaving, setLeaving] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  const switchFamily = async () => {
    if (isLeaving) return;
    setLeaving(true);
    setFailed(false);
    try {
      // The screen around still holds the link, and goes on to the invite by itself.
      await signOut();
    } catch {
      setFailed(true);
      setLeaving(false);
    }
  };

  return (
    <EntryScreen
      footer={
        <>
          <CtaButton title="Выйти и присоединиться" onPress={switchFamily} loading={isLeaving} />
          <QuietAction
            title="Остаться в своей семье"
            onPress={() => leaveFor('/today')}
            disabled={isLeaving}
          />
        </>
      }
    >
      <EntryTitle
        title={familyName ? `Ты уже в семье «${familyName}»` : 'Ты уже в семье'}
        subtitle="По этой ссылке тебя зовут в другую семью. Чтобы присоединиться, выйди из текущей — код подставится сам, ссылку открывать снова не нужно."
        step={1}
      />
      {hasFailed && <ErrorNote>Не получилось выйти — проверь сеть и попробуй ещё раз</ErrorNote>}
    </EntryScreen>
  );
}
