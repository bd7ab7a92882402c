/*
 * Draws a reply with its action pills, or a question with the ways to leave it unanswered. The
 * pills under a question exist only while it is open. Each sends its action first and calls
 * `way.close` with a short result text from the callback, so a failed request leaves the question
 * standing with an error below.
 */
import { use } from 'react';
import { clarificationQuestion } from '@/time/delivery/clarificationQuestion';
import { chatReplyText } from '@/time/delivery/noticeWording';
import {
  AnswerContext,
  AssistantActionPills,
  AssistantText,
  AssistantTurn,
  ChatPill,
  ChatPills,
  EntryError,
  type EntryOf,
  type EntryProps,
  isOpen,
  useEntryAction,
} from '../../turn';

/** A text reply, or a question of Тамиро's. The member answers it with a normal message. */
export function TextEntry({ entry, start }: EntryProps<'chat_reply' | 'clarification'>) {
  // Checking the type also narrows the payload, which differs between the two kinds.
  if (entry.type === 'chat_reply') {
    return (
      <AssistantTurn start={start}>
        <AssistantText>{chatReplyText(entry.payload)}</AssistantText>
        <AssistantActionPills actions={entry.payload.actions} />
      </AssistantTurn>
    );
  }
  return (
    <AssistantTurn start={start}>
      <AssistantText strong={isOpen(entry)}>{clarificationQuestion(entry.payload)}</AssistantText>
      {isOpen(entry) && <WaysOut question={entry} />}
    </AssistantTurn>
  );
}

function WaysOut({ question }: { question: EntryOf<'clarification'> }) {
  const { run, pending, error } = useEntryAction(question);
  const { way } = use(AnswerContext);
  // A question about an edit has a card to return to, so it gets a second pill, and «Не надо» is
  // then spoken as dropping the record instead of closing the question.
  const isAboutCard = question.payload.field === 'edit';
  return (
    <>
      <ChatPills>
        {isAboutCard && (
          <ChatPill
            kind="back"
            label="К карточке"
            accessibilityLabel="К карточке — не править"
            disabled={pending}
            onPress={() => run({ action: 'back_to_card' }, () => way.close('Карточка открыта'))}
          />
        )}
        <ChatPill
          label="Не надо"
          accessibilityLabel={isAboutCard ? 'Не надо — не записывать' : 'Не надо — закрыть вопрос'}
          disabled={pending}
          onPress={() => run({ action: 'cancel_clarification' }, () => way.close('Отменено'))}
        />
      </ChatPills>
      <EntryError error={error} />
    </>
  );
}
