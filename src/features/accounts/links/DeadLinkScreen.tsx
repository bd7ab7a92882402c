import { router } from 'expo-router';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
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
} as const;

export function DeadLinkScreen({ reason }: { reason: keyof typeof WORDS }) {
  const { status } = useSession();

  const requestAnother = () => {
    // Signed-in members can request an email, too, but the route guard would open Today.
    joinNavBypass.armed = status === 'signedIn';
    router.replace('/forgot-password');
  };

  return (
    <EntryScreen footer={<CtaButton title="Запросить новую ссылку" onPress={requestAnother} />}>
      <EntryTop onBack={() => router.replace('/login')} />
      <EntryTitle {...WORDS[reason]} step={1} />
    </EntryScreen>
  );
}
