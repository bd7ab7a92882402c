import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { leaveFor } from '@/shell/leaveFor';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTitle, EntryTop } from '../kit';
import { onlyValue } from '../kit/queryValue';
import { StatusScreen } from '../status';
import { type EnterState, nextEnterState } from './nextEnterState';

const openToday = () => leaveFor('/(tabs)/today');

/** Where a link from the messenger's bot leads: it signs its owner in without a password. */
export function AppEnterScreen() {
  const token = onlyValue(useLocalSearchParams().token);
  const { status, enterWithAppToken } = useSession();
  const [state, setState] = useState<EnterState>(token ? 'deciding' : 'error');
  const isStarted = useRef(false);

  const enter = () => {
    // The link works once, so it is tried once, whatever comes of it.
    if (!token || isStarted.current) return;
    isStarted.current = true;
    setState('entering');
    enterWithAppToken(token).then(
      () => setState('done'),
      () => setState('error'),
    );
  };

  const decide = useEffectEvent(() => {
    const next = nextEnterState(state, status);
    if (next === 'entering') enter();
    else setState(next);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the two things the decision hangs on
  useEffect(() => decide(), [state, status]);

  if (state === 'confirm') return <EnterConfirmScreen onEnter={enter} />;
  if (state === 'done') {
    return (
      <StatusScreen
        tone="success"
        title="Ты в приложении"
        text="Вход выполнен в твой профиль — тот же, что в Telegram. Календарь и дела семьи — общие."
        actionLabel="К делам семьи"
        onAction={openToday}
      />
    );
  }
  if (state === 'error') {
    return (
      <StatusScreen
        tone="error"
        title="Ссылка не сработала"
        text="Она недействительна или устарела — запроси новую в боте командой /app."
        actionLabel="На вход"
        onAction={() => router.replace('/join')}
      />
    );
  }
  return <StatusScreen tone="loading" title="Входим в семью" />;
}

function EnterConfirmScreen({ onEnter }: { onEnter: () => void }) {
  return (
    <EntryScreen
      footer={
        <>
          <CtaButton title="Войти по ссылке" onPress={onEnter} />
          <QuietAction title="Остаться в текущем входе" onPress={openToday} />
        </>
      }
    >
      <EntryTop />
      <EntryTitle
        title="Открыть ссылку входа?"
        subtitle="Ты уже в приложении. Ссылка войдёт в другой аккаунт — семья, календарь и записи сменятся."
        step={1}
      />
    </EntryScreen>
  );
}
