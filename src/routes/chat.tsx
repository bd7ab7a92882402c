/*
 * Shows the chat at `/chat`, where shared content is sent, too.
 */
import { ChatScreen } from '@/features/chat/screen/ChatScreen';

export default function ChatRoute() {
  return <ChatScreen />;
}
