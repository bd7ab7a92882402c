import { AssistantText, AssistantTurn, ChatPill, ChatPills } from '../../turn';

type Props = { start: boolean; onRetry: () => void };

/** In place of an entry that can't be drawn: the talk around it goes on. */
export const BrokenEntry = ({ start, onRetry }: Props) => (
  <AssistantTurn start={start}>
    <AssistantText>Здесь было сообщение, но показать его не получилось.</AssistantText>
    <ChatPills>
      <ChatPill kind="plain" label="Повторить" onPress={onRetry} />
    </ChatPills>
  </AssistantTurn>
);
