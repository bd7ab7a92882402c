import { useState } from 'react';
import { View } from 'react-native';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { FEEDBACK_QUESTION, FeedbackForm, feedbackStyles } from './FeedbackForm';

/** Under something that Тамиро did by himself and the member took back. */
export function FeedbackReasons({ entry }: { entry: ChatAssistantEntry }) {
  // The history soon knows that it was given. The thanks stay, to be read.
  const [isAsked] = useState(!entry.feedbackGiven);
  if (!isAsked) return null;
  return (
    <View style={feedbackStyles.form}>
      <ThemedText variant="subhead">{FEEDBACK_QUESTION}</ThemedText>
      <FeedbackForm key={entry.id} deliveryId={entry.id} />
    </View>
  );
}
