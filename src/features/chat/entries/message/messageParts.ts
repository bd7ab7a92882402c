/*
 * Turns a message's payload into what the screen draws, without any state. Blocks become texts and
 * cards in their order, and each line gets its time split into a plate. Buttons become pills
 * unless they are used up or repeat a check box. `hasBox` decides which lines have such a box.
 */
import type {
  AssistantButtonAction,
  AssistantLine,
  AssistantMessagePayload,
} from '@/contracts/chat/messages';

/**
 * Both are null for a missing or empty text. Any other text fills at least one of them.
 */
export type TimePlate = { day: string | null; time: string | null };
export type MessageLine = AssistantLine & { key: string; plate: TimePlate };
export type MessageSection = { key: string; title: string | null; lines: MessageLine[] };
export type MessagePart =
  | { kind: 'text'; key: string; text: string; strong: boolean }
  | { kind: 'card'; key: string; sections: MessageSection[] };
/** `index`: the button's position in the message, by which the service identifies it. */
export type MessagePill = { index: number; label: string; primary: boolean };

/**
 * The space before the clock belongs to the match, so it doesn't stay at the end of the day.
 * Digits are not checked for range: «99:99» matches too.
 */
const CLOCK_AT_END = /(?:^|\s+)(\d{1,2}:\d{2})$/;

/** «9:30» is a time, «завтра» a day, «Пн, 5 мая 18:00» both. */
export function timePlateOf(text: string | null): TimePlate {
  if (text === null) return { day: null, time: null };
  const clock = CLOCK_AT_END.exec(text);
  // Without a match, `slice(0, undefined)` keeps the whole text as the day. For «9:30» the match
  // is at 0, and the empty slice becomes null. For «Пн, 5 мая 18:00» it is at 9, which leaves «Пн,
  // 5 мая».
  return { day: text.slice(0, clock?.index) || null, time: clock?.[1] ?? null };
}

/** Consecutive sections share a card. */
export function assistantMessageParts({ blocks }: AssistantMessagePayload): MessagePart[] {
  const parts: MessagePart[] = [];
  blocks.forEach((block, at) => {
    if (block.type !== 'section') {
      // A type of block that only a newer service knows may have no text.
      const { text, type } = block;
      // A block without text adds no part, so the sections before and after it still share a card.
      if (text) parts.push({ kind: 'text', key: `b${at}`, text, strong: type === 'heading' });
      return;
    }
    const lines = block.lines.map((line, index) => ({
      ...line,
      key: `s${at}-${index}`,
      plate: timePlateOf(line.time),
    }));
    const section = { key: `s${at}`, title: block.title, lines };
    const last = parts.at(-1);
    if (last?.kind === 'card') last.sections.push(section);
    else parts.push({ kind: 'card', key: `b${at}`, sections: [section] });
  });
  return parts;
}

export type LineWithBox = AssistantLine & { eventId: string };

/**
 * Generic, so that a narrowed line keeps its own fields, such as `key` and `plate`.
 */
export const hasBox = <Line extends AssistantLine>(line: Line): line is Line & LineWithBox =>
  line.checkable && line.eventId !== null;

/** The buttons that can still do something. */
export function assistantMessagePills(
  { blocks, buttons }: AssistantMessagePayload,
  tapped: ReadonlySet<number>,
): MessagePill[] {
  const boxed = blocks
    .flatMap((block) => (block.type === 'section' ? block.lines : []))
    .filter(hasBox)
    .map(({ eventId }) => eventId);
  return buttons.flatMap(({ label, action, used }, index) => {
    const isBoxed = action.type === 'record_done' && boxed.includes(action.eventId);
    // `flatMap` drops the empty arrays, while `index` goes on counting the hidden buttons.
    return used || isBoxed || tapped.has(index) ? [] : { index, label, primary: saysYes(action) };
  });
}

/**
 * Tells which pills stand out. `record_done` falls under the default and stays plain.
 */
function saysYes(action: AssistantButtonAction): boolean {
  switch (action.type) {
    case 'task_check':
      return action.done;
    case 'child_join':
      return action.approve;
    case 'prize_decide':
      return action.grant;
    default:
      return false;
  }
}
