import { AssistantText, AssistantTurn, ChatPill, ChatPills } from '../../turn';

type Props = { start: boolean; onRetry: () => void };

/** Replaces an entry that failed to render. The rest of the chat stays usable. */
export const BrokenEntry = ({ start, onRetry }: Props) => (
  <AssistantTurn start={start}>
    <AssistantText>Здесь было сообщение, но показать его не получилось.</AssistantText>
    <ChatPills>
      <ChatPill kind="plain" label="Повторить" onPress={onRetry} />
    </ChatPills>
  </AssistantTurn>
);
