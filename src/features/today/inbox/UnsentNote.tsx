import { router } from 'expo-router';
import { type Message, needsMember, useOutbox } from '@/data/offline/outbox';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { GroupCard } from '@/ui/sheet/kit';
import { clipWords } from '../speech/limits';

/** The number of letters that fit on two lines. */
const WORDS_SHOWN = 54;

/** Messages that were refused, or are still unsent from yesterday, wait for their member. */
export function UnsentNote() {
  const unsent = useOutbox().filter(needsMember);
  const [first] = unsent;
  if (!first) return null;
  return (
    <GroupCard>
      <SettingsRow
        icon="chat"
        label={
          unsent.length === 1
            ? 'Сообщение не отправлено'
            : `Не отправлено сообщений: ${unsent.length}`
        }
        sublabel={unsent.length === 1 ? `Ждёт тебя в чате: ${saidIn(first)}` : 'Ждут тебя в чате'}
        onPress={() => router.push('/chat')}
      />
    </GroupCard>
  );
}

/** «Запиши меня к окулисту» */
function saidIn(message: Message) {
  if (message.kind === 'text') return `«${clipWords(message.text, WORDS_SHOWN)}»`;
  return message.payload.kind === 'voice' ? 'голосовое' : 'фото';
}
