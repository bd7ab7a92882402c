import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { api } from '@/data/api';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { leaveFor } from '@/shell/leaveFor';
import { onlyValue } from '../kit/queryValue';
import { StatusScreen } from '../status';

/** Where the link of a letter leads that asks whether an address is really one's own. */
export function VerifyEmailScreen() {
  const token = onlyValue(useLocalSearchParams().token);
  const [state, setState] = useState<'verifying' | 'done' | 'error'>(token ? 'verifying' : 'error');
  const isSent = useRef(false);

  const verify = useEffectEvent(() => {
    // The link works once: a second request would turn success into an error.
    if (!token || isSent.current) return;
    isSent.current = true;
    api.verifyEmail({ token }).then(
      () => setState('done'),
      () => setState('error'),
    );
  });
  useEffect(() => verify(), []);

  if (state === 'verifying') return <StatusScreen tone="loading" title="Подтверждаем почту" />;
  if (state === 'done') return <VerifyDone />;
  return (
    <StatusScreen
      tone="error"
      title="Ссылка не сработала"
      text="Она недействительна или устарела. Запроси письмо ещё раз в разделе «Вход и устройства» — «Отправить письмо снова»."
      actionLabel="На вход"
      onAction={() => router.replace('/join')}
    />
  );
}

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
