import { View } from 'react-native';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { FEEDBACK_QUESTION, FeedbackForm, feedbackStyles } from './FeedbackForm';

/** Under something that Тамиро did by himself and the member took back. */
export function FeedbackReasons({ deliveryId }: { deliveryId: string }) {
  return (
    <View style={feedbackStyles.form}>
      <ThemedText variant="subhead">{FEEDBACK_QUESTION}</ThemedText>
      <FeedbackForm key={deliveryId} deliveryId={deliveryId} />
    </View>
  );
}
