import { router } from 'expo-router';
import { type Message, needsMember, useOutbox } from '@/data/offline/outbox';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { GroupCard } from '@/ui/sheet/kit';
import { clipWords, SPEECH } from '../speech/limits';

/** A message of yesterday, or one that was refused, goes nowhere until its member has decided. */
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
        sublabel={`${saidIn(first)} ждёт тебя в чате`}
        onPress={() => router.push('/chat')}
      />
    </GroupCard>
  );
}

/** «Запиши меня к окулисту» */
function saidIn(message: Message) {
  if (message.kind === 'text') return `«${clipWords(message.text, SPEECH.titleMaxChars)}»`;
  return message.payload.kind === 'voice' ? 'Голосовое' : 'Фото';
}
