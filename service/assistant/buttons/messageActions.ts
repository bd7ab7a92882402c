/*
 * Handles the two kinds of press on an assistant message: 'check' ticks a line that stands for a
 * task, 'tap' presses one of the buttons. Both work on the stored record or request first, and
 * then `keep` rewrites the message where it has to show the outcome. A press on something already
 * settled leaves the record alone and answers 'already_done'.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { AssistantBlock, AssistantButtonAction } from '@/contracts/chat/messages';
import { decideChildJoin } from '../../family/childJoins';
import { asAdult } from '../../members/relatives';
import { putEntry } from '../../messages/chatBook';
import { tickOf } from '../../messages/recordLines';
import { findRecord } from '../../records/records';
import { setDone } from '../../records/taskDone';
import { decidePrize } from '../../rewards/rewards';
import { found, Refusal } from '../../store/refusal';
import type { ChatRow, EventRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';

export type MessageRow = ChatRow & {
  entry: Extract<ChatAssistantEntry, { type: 'assistant_message' }>;
};

/**
 * Updates the lines of a section that stand for this task, and returns other blocks as they are.
 */
const withTick = (block: AssistantBlock, task: EventRow, me: MemberRow): AssistantBlock =>
  block.type === 'section'
    ? {
        ...block,
        lines: block.lines.map((line) =>
          line.eventId === task.id ? { ...line, ...tickOf(task, me) } : line,
        ),
      }
    : block;

function press(
  service: Service,
  me: MemberRow,
  action: AssistantButtonAction,
): DeliveryActionReply {
  const { store } = service;
  // Handled before `asAdult`, because marking a record as done is open to children as well.
  if (action.type === 'record_done') {
    const task = findRecord(service, me, action.eventId);
    if (task.completedAt) return { result: 'already_done' };
    setDone(service, me, task, true);
    return { result: 'completed' };
  }
  // A member who has become a child still has the questions for adults in their chat.
  asAdult(me);
  switch (action.type) {
    case 'task_check': {
      const task = findRecord(service, me, action.eventId);
      // Reported again or decided elsewhere: this button belongs to an outdated question.
      if (task.checkRequestedAt !== action.requestedAt) return { result: 'already_done' };
      setDone(service, me, task, action.done);
      return { result: action.done ? 'completed' : 'rejected' };
    }
    case 'prize_decide': {
      const request = found(store.prizeRequests.get(action.requestId));
      // The stored request tells whether the question is still open, not the message: its buttons
      // may look fresh after the request was decided in another place.
      if (request.status !== 'REQUESTED') return { result: 'already_done' };
      decidePrize(service, request, action.grant);
      return { result: action.grant ? 'completed' : 'rejected' };
    }
    case 'child_join': {
      const request = found(store.childJoins.get(action.requestId));
      if (request.status !== 'pending') return { result: 'already_done' };
      decideChildJoin(service, me, request, action.approve);
      return { result: action.approve ? 'completed' : 'rejected' };
    }
  }
}

export function actOnMessage(
  service: Service,
  me: MemberRow,
  row: MessageRow,
  { action, recordIndex = 0, eventId = '', done = true }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { entry } = row;
  const { payload } = entry;
  // Builds on the row as it was read at the start, so a second write in one press would wipe out
  // the first. Each path calls it at most once.
  const keep = (change: Partial<typeof payload>) =>
    putEntry(service, { ...row, entry: { ...entry, payload: { ...payload, ...change } } });

  if (action === 'check') {
    const task = findRecord(service, me, eventId);
    // Compares with what the tick shows to this member. Pressing the same state twice therefore
    // doesn't call `setDone` again.
    const isSame = done === tickOf(task, me).done;
    const after = isSame ? task : setDone(service, me, task, done);
    // Redrawn even if nothing changed: the message may still show the task as open after it was
    // done elsewhere.
    keep({ blocks: payload.blocks.map((block) => withTick(block, after, me)) });
    return { result: isSame ? 'already_done' : 'completed' };
  }
  if (action !== 'tap') throw new Refusal(400, 'С этим сообщением так нельзя');

  // `recordIndex` is the position among the buttons here, and the first one if left out.
  const button = found(payload.buttons[recordIndex], 'Такой кнопки здесь нет');
  const reply = press(service, me, button.action);
  const isDecision = button.action.type !== 'record_done';
  // Taking a decision has already closed its question (`closeDecided`).
  if (!isDecision || reply.result === 'already_done') {
    // The buttons of a decision answer one question, so all of them are spent together. With three
    // 'record_done' buttons, a tap on the second marks only the second.
    const isSpent = (one: typeof button) => isDecision || one === button;
    keep({ buttons: payload.buttons.map((one) => (isSpent(one) ? { ...one, used: true } : one)) });
  }
  return reply;
}
