/*
 * Renders one assistant message as a turn of texts, cards and pills. The entry is first laid over
 * with the current task list, and the ticks, cards and pills below all work on that result. Check
 * boxes and pills send through the same `run`, so they share one pending flag and one error line.
 */
import { use, useState } from 'react';
import {
  AnswerContext,
  AssistantText,
  AssistantTurn,
  ChatCard,
  ChatPill,
  ChatPills,
  EntryError,
  type EntryProps,
  isOpen,
  useEntryAction,
} from '../../turn';
import { assistantMessageParts, assistantMessagePills } from './messageParts';
import { Section } from './Section';
import { useMessageNow } from './useMessageNow';
import { useMessageTicks } from './useMessageTicks';

/** Messages that Тамиро sends by himself: the day's plan, family news, a child's request. */
export function AssistantMessageEntry({ entry: sent, start }: EntryProps<'assistant_message'>) {
  const entry = useMessageNow(sent);
  const { run, pending, error } = useEntryAction(entry);
  // `pending` is also true while a tick is sent. `isSending` tells the two cases apart, so that
  // boxes stay usable during ticks but are locked while a pill's action runs.
  const { isDone, isSending, tick } = useMessageTicks(entry, run);
  const [tapped, setTapped] = useState<ReadonlySet<number>>(new Set());
  const { way } = use(AnswerContext);
  const pills = isOpen(entry) ? assistantMessagePills(entry.payload, tapped) : [];

  // The index is the position in the payload, not among the visible pills: if button 0 is used,
  // the first pill may still send `recordIndex` 1.
  const tap = (index: number) =>
    run({ action: 'tap', recordIndex: index }, () => {
      // A new Set, because React would skip the update if it got the same object back.
      setTapped((last) => new Set(last).add(index));
      // For all other buttons, the message itself shows the result.
      if (entry.payload.buttons[index]?.action.type === 'record_done') way.close('Готово');
    });

  return (
    <AssistantTurn start={start}>
      {assistantMessageParts(entry.payload).map((part) =>
        part.kind === 'text' ? (
          <AssistantText key={part.key} strong={part.strong}>
            {part.text}
          </AssistantText>
        ) : (
          <ChatCard key={part.key}>
            {part.sections.map((section) => (
              <Section
                key={section.key}
                section={section}
                isDone={isDone}
                canTick={isOpen(entry) && (isSending || !pending)}
                onTick={tick}
              />
            ))}
          </ChatCard>
        ),
      )}
      {pills.length > 0 && (
        <ChatPills>
          {pills.map(({ index, label, primary }) => (
            <ChatPill
              key={index}
              kind={primary ? 'primary' : 'plain'}
              label={label}
              disabled={pending}
              onPress={() => tap(index)}
            />
          ))}
        </ChatPills>
      )}
      <EntryError error={error} />
    </AssistantTurn>
  );
}
