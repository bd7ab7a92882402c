import { useEffect, useEffectEvent, useState } from 'react';
import { useQuietRefresh } from '@/data/session/quietRefresh';
import { noticeText, settingsNoticeAction } from '@/time/delivery/noticeWording';
import {
  AssistantText,
  AssistantTurn,
  assistantActionLinks,
  ChatPill,
  ChatPills,
  EntryError,
  EntryNote,
  type EntryProps,
  LinkPill,
} from '../../turn';
import { useIsFresh } from '../useIsFresh';
import { useUndo } from '../useUndo';

/** Тамиро has changed the member's settings, as he was asked to. */
export function SettingsEntry({ entry, start }: EntryProps<'notice'>) {
  const { payload } = entry;
  const refresh = useQuietRefresh();
  // The settings are kept on the signed-in member, and that is where their screens read them.
  const reread = () => void refresh();
  const undo = useUndo(entry, 'Уже не отменить — настройки меняли вручную.', reread);

  const [cameUndone] = useState(undo.isUndone);
  useWhen(useIsFresh(entry.createdAt), reread);
  // On another phone, or here with the answer lost on its way.
  useWhen(undo.isUndone && !cameUndone && !undo.isUndoneHere && !undo.pending, reread);

  if (undo.isUndone) {
    return (
      <AssistantTurn start={start}>
        <AssistantText>Вернул прежние настройки.</AssistantText>
      </AssistantTurn>
    );
  }
  const [link] = assistantActionLinks([settingsNoticeAction(payload)]);
  return (
    <AssistantTurn start={start}>
      <AssistantText>{noticeText(payload)}</AssistantText>
      <ChatPills>
        {link && <LinkPill label={link.label} href={link.href} />}
        {undo.isOffered && payload.settings && (
          <ChatPill
            label="Отменить"
            accessibilityLabel="Отменить — вернуть прежние настройки"
            disabled={undo.pending}
            onPress={undo.press}
          />
        )}
      </ChatPills>
      {undo.refusal && <EntryNote text={undo.refusal} />}
      <EntryError error={undo.error} />
    </AssistantTurn>
  );
}

function useWhen(isDue: boolean, act: () => void) {
  const onDue = useEffectEvent(act);
  useEffect(() => {
    if (isDue) onDue();
  }, [isDue]);
}
