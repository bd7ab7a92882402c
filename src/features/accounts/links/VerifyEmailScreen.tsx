import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { api } from '@/data/api';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { leaveFor } from '@/shell/leaveFor';
import { onlyValue } from '../kit/queryValue';
import { StatusScreen } from '../status';
import { UnansweredScreen } from './UnansweredScreen';
import { useFollowedLink } from './useFollowedLink';

/** Where the link of a letter leads that asks whether an address is really one's own. */
export function VerifyEmailScreen() {
  const token = onlyValue(useLocalSearchParams().token);
  // A newer link comes to the screen that still shows what became of the older one.
  return token ? <IssuedLink key={token} token={token} /> : <DeadLink />;
}

function IssuedLink({ token }: { token: string }) {
  const { progress, follow } = useFollowedLink(() => api.verifyEmail({ token }));
  const verify = useEffectEvent(follow);
  useEffect(() => verify(), []);

  if (progress.state === 'done') return <VerifyDone />;
  if (progress.state === 'refused') return <DeadLink />;
  if (progress.state === 'unanswered') {
    return <UnansweredScreen reason={progress.reason} onRetry={follow} />;
  }
  return <StatusScreen tone="loading" title="Подтверждаем почту" />;
}

const DeadLink = () => (
  <StatusScreen
    tone="error"
    title="Ссылка не сработала"
    text="Она недействительна или устарела. Запроси письмо ещё раз в разделе «Вход и устройства» — «Отправить письмо снова»."
    actionLabel="На вход"
    onAction={() => router.replace('/join')}
  />
);

function VerifyDone() {
  const { status } = useSession();
  const isSignedIn = status === 'signedIn';
  // The member's own screens learn of it, too.
  useFreshMe();

  return (
    <StatusScreen
      tone="success"
      badge="ПОЧТА ПОДТВЕРЖДЕНА"
      title="Вход по почте работает"
      text="Теперь почта и пароль вернут тебя в семью с любого устройства."
      actionLabel={isSignedIn ? 'К делам семьи' : 'Войти'}
      onAction={() => leaveFor(isSignedIn ? '/(tabs)/today' : '/login')}
    />
  );
}
