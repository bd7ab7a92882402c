import type { ChatInputType } from '@/contracts/chat/entries';
import type { ChatSendResponse } from '@/contracts/chat/requests';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import { isSecret } from '@/contracts/rules/phrase/secret/isSecret';
import { addMessage, setMessageStatus } from '../messages/chatBook';
import { Refusal } from '../store/refusal';
import type { ChatRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { answer } from './answers/answer';
import { buy } from './answers/buying';
import { tellDay } from './answers/digest';
import { tellStars } from './answers/earnedStars';
import { forFamily } from './answers/forFamily';
import { mishap } from './answers/mishaps';
import { note, noteReference } from './answers/noting';
import { tellTasks } from './answers/openTasks';
import { amendMemory, memorize } from './answers/remembering';
import { setUp } from './answers/settings';
import { tellPurchases } from './answers/shoppingList';
import { smallTalk } from './answers/smallTalk';
import {
  askAfterYes,
  askAgain,
  openQuestion,
  type QuestionRow,
  takeAnswer,
} from './cards/clarifying';
import { propose, remind } from './cards/proposals';
import { change } from './edits/change';
import { takeOver } from './edits/takeOver';
import { correct } from './followUps/corrections';
import { hideLast } from './followUps/hiding';
import { isToLast, orderAboutLast } from './followUps/lastSpoken';
import { aboutOffer, decide, isToOffer, pointToCard } from './followUps/offered';
import { otherThing } from './followUps/otherThing';
import { askWhenToRemind } from './followUps/whenToRemind';
import { wishesIn } from './severalWishes';
import { calledIn, type Heard, heardOf } from './words/heard';
import { notice, type Reply, sayText, send } from './words/reply';
import { cameAfter } from './words/saidBefore';
import { withoutOpening } from './words/withoutOpening';

/** The first rule that returns a reply wins. */
const RULES: ((service: Service, heard: Heard) => Reply | null)[] = [
  mishap,
  note,
  askAfterYes,
  pointToCard,
  smallTalk,
  tellPurchases,
  buy,
  memorize,
  amendMemory,
  setUp,
  tellDay,
  forFamily,
  change,
  askWhenToRemind,
  remind,
  tellTasks,
  tellStars,
  answer,
  noteReference,
  propose,
  askAgain,
];

/**
 * After «нет, подожди, только хлеб», a later «ок» doesn't accept what was offered before. After a
 * wish for privacy that wasn't understood, it doesn't either.
 */
const HOLDS_BACK = wholeWords(
  'не|нет|неа|стоп|стой|постой|(?:подо|обо|по)жди(?:те)?|погоди(?:те)?|минутк?у|секунд(?:очк)?у|только|кроме|оставь',
);

/**
 * The answers to a message. The next words are about the last ones, so «Кто вместо?» comes late, and
 * what «да» decides still later.
 */
function repliesTo(service: Service, heard: Heard): Reply[] {
  // «Нет, …» and «да, …» refer to the latest offer before anything else.
  const about = aboutOffer(service, heard);
  const toOffer =
    hideLast(service, about) ??
    decide(service, about) ??
    otherThing(service, heard) ??
    correct(service, about) ??
    takeOver(service, heard) ??
    orderAboutLast(service, heard);
  if (toOffer) return [toOffer];
  const replies = wishesIn(service, withoutOpening(heard)).map((wish) => replyTo(service, wish));
  const rankOf = (reply: Reply) => (awaitsDecision(reply) ? 2 : reply.memo?.toTakeOver ? 1 : 0);
  return replies.sort((one, other) => rankOf(one) - rankOf(other));
}

const awaitsDecision = ({ delivery: { type, payload }, memo }: Reply) =>
  type === 'clarification' ||
  (type === 'card' && !memo?.saved) ||
  (type === 'edit_offer' && !payload.resolution);

function replyTo(service: Service, heard: Heard): Reply {
  for (const rule of RULES) {
    const found = rule(service, heard);
    if (found) return found;
  }
  const help =
    'Не понял, что сделать. Напиши, например: «Стоматолог завтра в 10» или «Купить молоко и хлеб».';
  const holdsBack = HOLDS_BACK.test(heard.norm) || isSecret(heard.norm, calledIn(heard));
  return { ...sayText(heard.messageId, help), memo: { isLost: !holdsBack } };
}

/** This service can't recognise speech or photos, so without a caption there is nothing to read. */
function wordless(service: Service, heard: Heard, inputType: ChatInputType): Reply {
  if (openQuestion(service, heard.me)) return notice(heard, { reason: 'clarification_pending' });
  return notice(heard, { reason: inputType === 'photo' ? 'photo_empty' : 'voice_empty' });
}

/**
 * Handles a member's message. An answer to an open question gets its reply at once, everything else
 * a moment later, as if the assistant had to think.
 */
export function hear(service: Service, me: MemberRow, row: ChatRow): Partial<ChatSendResponse> {
  const heard = heardOf(service, me, row);
  const question = isToOffer(service, aboutOffer(service, heard))
    ? undefined
    : openQuestion(service, me);
  const isAnswer = question && !isToLast(service, heard, question);
  const clarificationOutcome = isAnswer && answerTo(service, question, heard);
  if (clarificationOutcome) return { clarificationAnswer: true, clarificationOutcome };
  service.later(service.habits.answerDelayMs, () => answerMessage(service, row.id));
  return {};
}

function answerTo(service: Service, question: QuestionRow, heard: Heard) {
  const outcome = heard.text ? takeAnswer(service, question, heard) : null;
  if (outcome) setMessageStatus(service, heard.messageId, 'ANSWERED');
  return outcome;
}

function answerMessage(service: Service, messageId: string) {
  const { store } = service;
  // The member may have changed, or left, since the message was sent.
  const row = store.chat.get(messageId);
  const me = row && store.members.get(row.memberId);
  if (!me || row.entry.kind !== 'user') return;
  const { inputType } = row.entry;
  const heard = heardOf(service, me, row);
  try {
    store.transaction(() => {
      // «Запиши окулиста», «в пятницу в 10», sent at once: the question has come since.
      const question = openQuestion(service, me);
      const isNew = question && !question.memo.cardId && cameAfter(service, heard, question);
      if (isNew && answerTo(service, question, heard)) return;
      const replies = heard.text
        ? repliesTo(service, heard)
        : [wordless(service, heard, inputType)];
      for (const reply of replies) send(service, heard, reply);
    });
  } catch (error) {
    // A refusal, such as a child changing what an adult has set, is an answer, not a failure.
    if (error instanceof Refusal) {
      send(service, heard, sayText(messageId, error.message));
      return;
    }
    console.error(`«${heard.text}»`, error);
    const payload = { messageId, reason: 'processing_failed' as const };
    send(service, heard, { delivery: { type: 'notice', payload }, status: 'FAILED' });
  }
}

/** Adds a message and its answer at once, to fill a chat in advance. */
export function talk(service: Service, me: MemberRow, text: string) {
  const row = addMessage(service, me, { text });
  const heard = heardOf(service, me, row);
  for (const reply of repliesTo(service, heard)) send(service, heard, reply);
}

/** Answers the messages that a restart left without an answer. */
export function answerUnanswered(service: Service) {
  for (const row of service.store.chat.all()) {
    const member = service.store.members.get(row.memberId);
    if (member && row.entry.kind === 'user' && row.entry.status === 'PROCESSING') {
      hear(service, member, row);
    }
  }
}
