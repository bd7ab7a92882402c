/*
 * Asks what went wrong with a delivery and sends the answer. Three of the reasons are sent by one
 * press, while 'other' first opens a field for the member's own words. Both paths go through the
 * same send, so they share the busy state and the error, and success replaces the whole form with
 * thanks.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ASSISTANT_FEEDBACK_NOTE_MAX } from '@/contracts/chat/constants';
import type { ChatAssistantFeedbackRequest } from '@/contracts/feedback';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useAssistantFeedback } from '@/data/chat/deliveries';
import { spacing } from '@/design';
import { TextField } from '@/ui/fields/TextField';
import { Button } from '@/ui/primitives/Button';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useAttempt } from '@/ui/useAttempt';
import { ChatPill, ChatPills, EntryError } from '../../turn';

/**
 * The literal types kept by 'as const' let a category be passed straight into the request, and let
 * 'other' be told from the rest.
 */
const FEEDBACK_REASONS = [
  { category: 'wrong_when', label: 'Не то время' },
  { category: 'wrong_who', label: 'Не те люди' },
  { category: 'wrong_what', label: 'Не то записал' },
  { category: 'other', label: 'Другое' },
] as const;

/**
 * Exported because the form doesn't draw its own question: FeedbackReasons shows it as text, and
 * FeedbackSheet as the title.
 */
export const FEEDBACK_QUESTION = 'Что не так?';

export function FeedbackForm({ deliveryId }: { deliveryId: string }) {
  const { mutateAsync, isSuccess } = useAssistantFeedback();
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, { leaves: true });
  const [isNoteOpen, setNoteOpen] = useState(false);
  const send = (feedback: ChatAssistantFeedbackRequest) =>
    run(() => mutateAsync({ deliveryId, ...feedback }));

  // Replacing the form also removes its pills, so the mounted form can't send a second reason
  // after success.
  if (isSuccess) {
    return (
      <SpokenText variant="subhead" role="status">
        Спасибо, исправлюсь
      </SpokenText>
    );
  }
  return (
    <View style={feedbackStyles.form}>
      <ChatPills>
        {FEEDBACK_REASONS.map(({ category, label }) => (
          <ChatPill
            key={category}
            kind="plain"
            label={label}
            disabled={busy}
            onPress={() => (category === 'other' ? setNoteOpen(true) : send({ category }))}
          />
        ))}
      </ChatPills>
      {isNoteOpen && (
        <OwnWords
          pending={busy}
          onSend={(note) => send({ category: 'other', ...(note !== '' && { note }) })}
        />
      )}
      <EntryError error={error} />
    </View>
  );
}

function OwnWords({ pending, onSend }: { pending: boolean; onSend: (note: string) => void }) {
  const [note, setNote] = useState('');
  // The return key and the button both send the trimmed text. A note of spaces becomes '', and the
  // form then sends the category 'other' without a note field.
  const send = () => onSend(note.trim());
  return (
    <>
      <TextField
        label="Своими словами"
        value={note}
        onChangeText={setNote}
        maxLength={ASSISTANT_FEEDBACK_NOTE_MAX}
        autoFocus
        returnKeyType="send"
        onSubmitEditing={send}
      />
      <Button title="Отправить" loading={pending} onPress={send} />
    </>
  );
}

/**
 * Shared with FeedbackReasons, so that the question and the form keep the same gap.
 */
export const feedbackStyles = StyleSheet.create({ form: { gap: spacing.sm } });
