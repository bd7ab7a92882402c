/*
 * Starts a short haptic signal for a tap, a choice or an outcome. Callers get no promise back:
 * `give` swallows a rejection, which would otherwise go unhandled.
 */
import * as Haptics from 'expo-haptics';

/** Missing haptic feedback is no reason to fail. */
const give = (feedback: Promise<void>) => {
  feedback.catch(() => {});
};

export const haptics = {
  tap: () => give(Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light)),
  selection: () => give(Haptics.selectionAsync()),
  success: () => give(Haptics.notificationAsync(Haptics.NotificationFeedbackType.Success)),
  warning: () => give(Haptics.notificationAsync(Haptics.NotificationFeedbackType.Warning)),
};
