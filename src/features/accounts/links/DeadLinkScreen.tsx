import { router } from 'expo-router';
import { CtaButton, EntryScreen, EntryTitle, EntryTop } from '../kit';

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
  return (
    <EntryScreen
      footer={
        <CtaButton
          title="Запросить новую ссылку"
          onPress={() => router.replace('/forgot-password')}
        />
      }
    >
      <EntryTop onBack={() => router.replace('/login')} />
      <EntryTitle {...WORDS[reason]} step={1} />
    </EntryScreen>
  );
}
