import { useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { api } from '@/data/api';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { leaveFor } from '@/shell/leaveFor';
import { onlyValue } from '../kit/queryValue';
import { StatusScreen } from '../status';
import { RefusedLink, UnfinishedLink } from './UnfinishedLink';
import { useFollowedLink } from './useFollowedLink';

const ADVICE =
  'Она недействительна или устарела. Запроси письмо ещё раз в разделе «Вход и устройства» — «Отправить письмо снова».';

/** Deep link from the email that confirms an address. */
export function VerifyEmailScreen() {
  const token = onlyValue(useLocalSearchParams().token);
  // A newer link can open this screen while it still shows the result of the older one.
  return token ? <IssuedLink key={token} token={token} /> : <RefusedLink advice={ADVICE} />;
}

function IssuedLink({ token }: { token: string }) {
  const link = useFollowedLink(() => api.verifyEmail({ token }));
  const verify = useEffectEvent(link.follow);
  useEffect(() => verify(), []);

  if (link.progress.state === 'done') return <VerifyDone />;
  return <UnfinishedLink link={link} title="Подтверждаем почту" advice={ADVICE} />;
}

function VerifyDone() {
  const { status } = useSession();
  const isSignedIn = status === 'signedIn';
  // Refetches the member, so that their other screens show it, too.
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
