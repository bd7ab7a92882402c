/*
 * Signs somebody in with the token from a link, asking first if an account is already open. A
 * missing token ends at the refusal at once. Otherwise the session's status and the link's
 * progress together choose the screen: an anonymous visitor's request starts by itself, a
 * signed-in member has to press a button, and success leads to Today. Checking, refusal and retry
 * are left to UnfinishedLink.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { leaveFor } from '@/shell/leaveFor';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTitle, EntryTop } from '../kit';
import { onlyValue } from '../kit/queryValue';
import { StatusScreen } from '../status';
import { RefusedLink, UnfinishedLink } from './UnfinishedLink';
import { useFollowedLink } from './useFollowedLink';

const ADVICE = 'Она недействительна или устарела — запроси новую в боте командой /app.';

const openToday = () => leaveFor('/(tabs)/today');

/** Deep link from the messenger's bot. It signs its owner in without a password. */
export function AppEnterScreen() {
  const token = onlyValue(useLocalSearchParams().token);
  // A newer link can open this screen while it still shows the result of the older one.
  return token ? <IssuedLink key={token} token={token} /> : <RefusedLink advice={ADVICE} />;
}

function IssuedLink({ token }: { token: string }) {
  const { status, enterWithAppToken } = useSession();
  const link = useFollowedLink(() => enterWithAppToken(token));
  const { progress, follow } = link;

  // Signed-in people confirm first: merely tapping a link must not sign them out of their account.
  const isFree = status === 'anonymous' && progress.state === 'untouched';
  // As an effect event, the latest `follow` can be called without being a dependency, so the
  // effect runs when `isFree` changes and not whenever a render makes a new `follow`.
  const enter = useEffectEvent(follow);
  useEffect(() => {
    if (isFree) enter();
  }, [isFree]);

  // Both conditions are needed: if the session turns to signedIn while this link's own request is
  // still running, progress is no longer untouched and the question doesn't appear.
  if (progress.state === 'untouched' && status === 'signedIn') {
    return <EnterConfirmScreen onEnter={follow} />;
  }
  if (progress.state === 'done') {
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
  // An untouched link also lands here while the session is loading, and shows the loading screen
  // until the status is known.
  return <UnfinishedLink link={link} title="Входим в семью" advice={ADVICE} />;
}

/**
 * No request has been sent while this is shown, so staying in the current account leaves the link
 * unused.
 */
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
