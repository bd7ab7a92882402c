import { router } from 'expo-router';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTitle } from '../kit';
import { YEAR_FULL } from '../stage';
import { useChildWait } from './useChildWait';

const TEXTS = {
  pending: {
    title: 'Спросил взрослых',
    subtitle: 'Как только подтвердят, ты сразу войдёшь. Приложение можно закрыть.',
  },
  declined: {
    title: 'Взрослые не подтвердили',
    subtitle: 'Спроси у них: может быть, нажали случайно.',
  },
  expired: {
    title: 'Просьба устарела',
    subtitle: 'За сутки никто не ответил. Попроси ссылку и попробуй ещё раз.',
  },
};

/** A child waits here until an adult of the family has decided. */
export function ChildWaitScreen() {
  const state = useChildWait();
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={
        state !== 'pending' && <CtaButton title="Понятно" onPress={() => router.replace('/join')} />
      }
    >
      <EntryTitle key={state} {...TEXTS[state]} step={1} />
    </EntryScreen>
  );
}
