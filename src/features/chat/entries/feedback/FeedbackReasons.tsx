import { useState } from 'react';
import { View } from 'react-native';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { FEEDBACK_QUESTION, FeedbackForm, feedbackStyles } from './FeedbackForm';

/** Shown when the member has undone something that Тамиро did without asking. */
export function FeedbackReasons({ entry }: { entry: ChatAssistantEntry }) {
  // Read once, on mount: a refetch sets `feedbackGiven`, but the thanks should stay visible.
  const [isAsked] = useState(!entry.feedbackGiven);
  if (!isAsked) return null;
  return (
    <View style={feedbackStyles.form}>
      <ThemedText variant="subhead">{FEEDBACK_QUESTION}</ThemedText>
      <FeedbackForm key={entry.id} deliveryId={entry.id} />
    </View>
  );
}
