/*
 * Shows a notice about changed settings, with a link and, while it is offered, a button that
 * undoes the change. `useUndo` supplies the state of the undo: once it is done, a short
 * confirmation replaces the notice and its buttons; until then, a refusal or an error appears
 * below them.
 */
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
import { useUndo } from '../useUndo';

/** Settings that Тамиро has changed at the member's request. */
export function SettingsEntry({ entry, start }: EntryProps<'notice'>) {
  const { payload } = entry;
  const undo = useUndo(entry, 'Уже не отменить — настройки меняли вручную.');

  if (undo.isUndone) {
    return (
      <AssistantTurn start={start}>
        <AssistantText>Вернул прежние настройки.</AssistantText>
      </AssistantTurn>
    );
  }
  // `link` is undefined if the list comes back empty, and then no link is drawn.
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
