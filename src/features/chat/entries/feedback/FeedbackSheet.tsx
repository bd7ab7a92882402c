/*
 * Puts the feedback form into a sheet.
 */
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { FEEDBACK_QUESTION, FeedbackForm } from './FeedbackForm';

type Props = { deliveryId: string | null; onClose: () => void };

export function FeedbackSheet({ deliveryId, onClose }: Props) {
  // The form uses shown, not deliveryId, and its key, so a new key gives a fresh form without the
  // old note or thanks.
  const { shown, key, visible } = useSheetBody(deliveryId);
  if (shown === null) return null;
  return (
    <Sheet visible={visible} title={FEEDBACK_QUESTION} onClose={onClose}>
      <FeedbackForm key={key} deliveryId={shown} />
    </Sheet>
  );
}
