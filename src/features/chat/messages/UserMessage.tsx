/*
 * Draws a message from the history: the bubble, and below it a caption if the status has one. The
 * caption comes from a table, and a status that isn't in it, such as PENDING, leaves the space
 * below the bubble without text.
 */
import type { ChatMessageStatus, ChatUserEntry } from '@/contracts/chat/entries';
import { useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { EnteringView } from '../turn';
import { UserBubble } from './UserBubble';
import { userMessageStyles } from './userMessageStyles';

/** A message in progress has no caption: the thinking row shows its status. */
const CAPTIONS: Partial<Record<ChatMessageStatus, string>> = {
  AWAITING_CLARIFICATION: 'Тамиро ждёт уточнения',
  ANSWERED: 'ответ на уточнение',
  REJECTED: 'отменено',
  FAILED: 'не удалось разобрать — пришли ещё раз',
};

type Props = { entry: ChatUserEntry; time: string | null };

export function UserMessage({ entry, time }: Props) {
  const { danger, secondaryLabel } = useThemeColor();
  const caption = CAPTIONS[entry.status];
  // A rejected message keeps the quiet colour. Only a failure is marked, as its caption asks the
  // member to send the message again.
  const color = entry.status === 'FAILED' ? danger : secondaryLabel;

  return (
    <EnteringView style={userMessageStyles.userRow}>
      <UserBubble {...entry} time={time} />
      {caption && (
        <ThemedText style={[userMessageStyles.userCaption, { color }]}>{caption}</ThemedText>
      )}
    </EnteringView>
  );
}
