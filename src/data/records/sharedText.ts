import type { EventPatch } from '@/contracts/calendar';
import { MAX_EVENT_DESCRIPTION_LENGTH } from '@/contracts/constants';
import { pluralRu } from '@/contracts/rules/plural';
import { ApiError } from '../api/errors';
import { showActionToast } from '../stores/actionToast';
import { draftAt } from '../stores/drafts';
import { mergeLines } from './mergeLines';

/** Words typed into a text that the whole family can change. */
export type TypedText = {
  /** The record's. */
  id: string;
  text: string;
  /** What stood there when the first letter was typed. */
  over: string;
};

/** What this phone has sent for a record, with the words that were typed for it. */
const sentFor = (id: string) => draftAt<ReadonlyMap<string, string>>(`sent for ${id}`, new Map());

/** The typed text, with what others have changed in the stored one since. */
export function withOthersLines({ id, text, over }: TypedText, stored: string): string {
  if (stored === over) return text;
  // After a lost answer the stored text may be the last try: nobody else has written that.
  const base = sentFor(id).get().get(stored) ?? over;
  return mergeLines({ base, stored, mine: text });
}

type Request<Answer> = {
  /** The text as the service has it now. A record that is gone has none. */
  stored: string | undefined;
  limit: number;
  send: (text: string) => Promise<Answer>;
};

/** Saves what was typed and keeps what others have written there meanwhile. */
export async function saveSharedText<Answer>(
  typed: TypedText,
  { stored = typed.over, limit, send }: Request<Answer>,
): Promise<Answer> {
  const text = withOthersLines(typed, stored);
  if (text.length > limit && text !== typed.text) {
    const excess = text.length - limit;
    const symbols = pluralRu(excess, 'символ', 'символа', 'символов');
    throw new ApiError(
      413,
      `Текст успели дополнить. Чтобы поместились обе правки, сократи свою на ${excess} ${symbols}`,
    );
  }
  const sent = sentFor(typed.id);
  sent.set(new Map(sent.get()).set(text, typed.text));
  const answer = await send(text);
  // Only without an answer the service may have stored an earlier one.
  sent.set(new Map([[text, typed.text]]));
  if (text !== typed.text) {
    showActionToast({ text: 'Текст успели изменить — обе правки сохранены', shownMs: 6000 });
  }
  return answer;
}

type RecordNote = { id: string; over: string | null; stored: string | null | undefined };

/** Sends an event's or a task's edit, which may have a new note in it. */
export const saveWithNote = <Answer>(
  patch: EventPatch,
  { id, over, stored = over }: RecordNote,
  send: (patch: EventPatch) => Promise<Answer>,
): Promise<Answer> =>
  patch.description === undefined
    ? send(patch)
    : saveSharedText(
        { id, text: patch.description ?? '', over: over ?? '' },
        {
          stored: stored ?? '',
          limit: MAX_EVENT_DESCRIPTION_LENGTH,
          send: (text) => send({ ...patch, description: text || null }),
        },
      );
