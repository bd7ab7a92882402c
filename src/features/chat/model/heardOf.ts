/*
 * Turns an assistant's entry into one short line of speech. The entry's type selects the words,
 * mostly from the wording and views used for `@/time`, and each branch returns a list of parts in
 * which empty ones are allowed. `sentences` then drops the empty parts and punctuates the rest,
 * and `heardOf` replaces list marks and shortens the result. `cardInWords` can also be used alone,
 * without the question at the end.
 */
import type { CardPayload } from '@/contracts/chat/cards';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { AssistantBlock } from '@/contracts/chat/messages';
import { truncateUnits } from '@/contracts/chat/truncate';
import { isAutoSaved } from '@/contracts/rules/isAutoSaved';
import { isOpen } from '@/contracts/rules/isOpen';
import type { Instant } from '@/contracts/rules/zonedTime';
import { type AnswerEvents, type AnswerView, answerView } from '@/time/answerView';
import { cardInShort } from '@/time/delivery/cardInShort';
import { clarificationQuestion } from '@/time/delivery/clarificationQuestion';
import { chatReplyText, noticeText } from '@/time/delivery/noticeWording';
import { editOfferView } from '@/time/editOfferView';

/** An announcement can't be skipped, so it is short. The whole text can be read in the chat. */
const LONGEST = 200;

/** What screen readers announce of a new answer: «Врач, событие, завтра, 18:30, Лев. Добавить?» */
export function heardOf(entry: ChatAssistantEntry, now: Instant, here: string): string {
  // Bullets would be read out or swallowed, so the items become a comma list.
  const words = sentences(saidIn(entry, now, here))
    .replaceAll('\n• ', ', ')
    .replaceAll(' · ', ' ');
  if (words.length <= LONGEST) return words;
  // The cut may split a word, so the last separators and what follows them are dropped: «Врач,
  // событие, зав» becomes «Врач, событие…». A word that happens to end at the limit goes too.
  return truncateUnits(words, LONGEST).replace(/[\s,.]+\S*$/, '…');
}

function saidIn(entry: ChatAssistantEntry, now: Instant, here: string): string[] {
  switch (entry.type) {
    case 'card': {
      // Only an open card that wasn't stored automatically still needs a reply. Otherwise the
      // empty string is filtered out later.
      const isAsked = isOpen(entry) && !isAutoSaved(entry.payload);
      return [cardInWords(entry.payload, now, here), isAsked ? 'Добавить?' : ''];
    }
    case 'clarification':
      return [clarificationQuestion(entry.payload)];
    case 'notice':
      // The first bullet follows a colon and must go here. Left to `heardOf`, it would give «:, ».
      return [noticeText(entry.payload).replace(':\n• ', ': ')];
    case 'chat_reply':
      return [chatReplyText(entry.payload).replace(':\n• ', ': ')];
    case 'edit_offer': {
      const { autoSummary, head, candidates, detail, changes } = editOfferView(entry.payload, here);
      if (autoSummary) return [autoSummary];
      // The arrow becomes a word, so «18:30 → 19:00» is heard as «18:30 на 19:00».
      const records = candidates.map(
        ({ title, when, newWhen }) => `${title}, ${when}${newWhen?.replace(' → ', ' на ') ?? ''}`,
      );
      // The detail is added only if no candidate already tells its new time.
      const isMove = candidates.some(({ newWhen }) => newWhen);
      return [head, ...records, ...changes, isMove ? '' : (detail ?? '')];
    }
    case 'answer':
      return answerWords(answerView(entry.payload, here));
    case 'assistant_message':
      return entry.payload.blocks.map(blockWords);
    // Entry types that only a newer service sends aren't rendered either.
    default:
      return [];
  }
}

/** «Врач, событие, завтра, 18:30, Лев» */
export function cardInWords(card: CardPayload, now: Instant, here: string): string {
  const { title, details } = cardInShort(card, now, here);
  // Several records may share participants. The set names each once, in the order of first
  // mention.
  const who = new Set(card.records.flatMap(({ participants }) => participants));
  return [title, ...details, ...who].join(', ');
}

function answerWords(view: AnswerView): string[] {
  switch (view.kind) {
    case 'message':
      return [view.text];
    case 'events':
      return found(view);
    case 'notes':
      return [`${view.head}: ${view.notes.map(({ snippet }) => snippet).join(', ')}`];
    case 'slots': {
      const windows = view.slots.map(({ date, time }) => `${date}, ${time}`).join(', ');
      // A notice replaces the head and the windows, but events are still told after it.
      return [
        view.notice ?? `${view.head}: ${windows}`,
        ...(view.events ? found(view.events) : []),
      ];
    }
  }
}

const found = ({ head, groups }: AnswerEvents) => [
  head,
  ...groups.map(({ day, items }) =>
    [day ?? 'Без даты', listed(items.map(({ time, title }) => [time, title]))].join(': '),
  ),
];

const blockWords = (block: AssistantBlock) => {
  if (block.type !== 'section') return block.text;
  const lines = listed(block.lines.map(({ time, text }) => [time, text]));
  return block.title ? `${block.title}: ${lines}` : lines;
};

/**
 * A missing time is dropped before joining, so it leaves no stray space: `[null, 'Уборка']` gives
 * «Уборка».
 */
const listed = (lines: (string | null)[][]) =>
  lines.map((parts) => parts.filter(Boolean).join(' ')).join(', ');

/**
 * Empty parts go first, or they would become lone full stops. Parts that already end in
 * punctuation keep it, as in «Добавить?».
 */
const sentences = (parts: string[]) =>
  parts
    .filter(Boolean)
    .map((part) => (/[.:!?…]$/.test(part) ? part : `${part}.`))
    .join(' ');
