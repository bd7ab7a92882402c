/*
 * Explains why a password link can't be used and offers the ways on from there. The reason picks
 * both the words and the buttons, so a new reason needs an entry in WORDS and a look at the
 * footer's conditions.
 */
import { router } from 'expo-router';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTitle, EntryTop } from '../kit';

const WORDS = {
  broken: {
    title: 'Ссылка неполная',
    subtitle: 'Похоже, письмо открылось не целиком. Запроси ссылку ещё раз — она придёт на почту.',
  },
  spent: {
    title: 'Ссылка уже не действует',
    subtitle:
      'Ею уже сменили пароль, пришла ссылка новее или прошёл час. Если пароль помнишь — просто войди, иначе запроси новую ссылку.',
  },
  perhapsSaved: {
    title: 'Ссылка уже не действует',
    subtitle:
      'Возможно, новый пароль уже сохранён — попробуй войти с ним. Не подойдёт — запроси новую ссылку.',
  },
} as const;

const ASK_FOR_LINK = 'Запросить новую ссылку';

export function DeadLinkScreen({ reason }: { reason: keyof typeof WORDS }) {
  const { status } = useSession();

  // `go(route)` only builds a handler. The session's status is copied to the shared flag at the
  // press, before navigation, and a press by somebody who isn't signed in sets it to false.
  const go = (route: '/login' | '/forgot-password') => () => {
    // Signed-in members may go there, too, but the route guard would open Today.
    joinNavBypass.armed = status === 'signedIn';
    router.replace(route);
  };

  const askForLink = go('/forgot-password');

  // Login comes first for `perhapsSaved`, as the new password may already work, and second for
  // `spent`. A `broken` link gets no login button, only the request for another link.
  const footer =
    reason === 'perhapsSaved' ? (
      <>
        <CtaButton title="Войти с новым паролем" onPress={go('/login')} />
        <QuietAction title={ASK_FOR_LINK} onPress={askForLink} />
      </>
    ) : (
      <>
        <CtaButton title={ASK_FOR_LINK} onPress={askForLink} />
        {reason === 'spent' && <QuietAction title="Войти" onPress={go('/login')} />}
      </>
    );

  return (
    <EntryScreen footer={footer}>
      <EntryTop onBack={() => router.replace('/login')} />
      <EntryTitle {...WORDS[reason]} step={1} />
    </EntryScreen>
  );
}
