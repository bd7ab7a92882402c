import Animated from 'react-native-reanimated';
import type { ChatMessageStatus, ChatUserEntry } from '@/contracts/chat/entries';
import { useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useEntering } from '../turn';
import { UserBubble } from './UserBubble';
import { userMessageStyles } from './userMessageStyles';

/** A message that is still being worked on has none: the thinking row tells of that. */
const CAPTIONS: Partial<Record<ChatMessageStatus, string>> = {
  AWAITING_CLARIFICATION: 'Тамиро ждёт уточнения',
  ANSWERED: 'ответ на уточнение',
  REJECTED: 'отменено',
  FAILED: 'не удалось разобрать — пришли ещё раз',
};

export function UserMessage({ entry }: { entry: ChatUserEntry }) {
  const { danger, secondaryLabel } = useThemeColor();
  const entering = useEntering();
  const caption = CAPTIONS[entry.status];
  const color = entry.status === 'FAILED' ? danger : secondaryLabel;

  return (
    <Animated.View entering={entering} style={userMessageStyles.userRow}>
      <UserBubble {...entry} />
      {caption && (
        <ThemedText style={[userMessageStyles.userCaption, { color }]}>{caption}</ThemedText>
      )}
    </Animated.View>
  );
}
