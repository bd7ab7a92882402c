import type { EventPatch } from '@/contracts/calendar';
import { MAX_EVENT_DESCRIPTION_LENGTH } from '@/contracts/constants';
import { pluralRu } from '@/contracts/rules/plural';
import { ApiError, isOvertaken } from '../api/errors';
import { showActionToast } from '../stores/actionToast';
import { mergeLines } from './mergeLines';

/** An edit of a text that the whole family can change. */
export type TypedText = {
  text: string;
  /**
   * The text as it was when the member began to type, followed by her own edits since: each may have
   * been saved, or still be on its way.
   */
  over: readonly string[];
};

/** The typed text, merged with what others have changed in the stored one meanwhile. */
export function withOthersLines({ text, over }: TypedText, stored: string): string {
  // The last of her edits that the stored text contains is what this one changes.
  const base = over.reduce((saved, edit) =>
    mergeLines({ base: saved, stored, mine: edit }) === stored ? edit : saved,
  );
  return stored === base ? text : mergeLines({ base, stored, mine: text });
}

type Request<Answer> = {
  /** The text as the service has it now. Undefined if the record was deleted. */
  stored: string | undefined;
  limit: number;
  /** `replaces`: the stored text, for the service to compare. */
  send: (text: string, replaces: string) => Promise<Answer>;
};

const MAX_TRIES = 3;

/**
 * `save` fetches a text, merges it with an edit and sends it. If somebody else was faster, it does
 * so again.
 */
export async function mergeAgain<Answer>(save: () => Promise<Answer>): Promise<Answer> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await save();
    } catch (error) {
      if (!isOvertaken(error) || tries === MAX_TRIES) throw error;
    }
  }
}

/** Saves the typed text, and keeps what others have changed there meanwhile. */
export async function saveSharedText<Answer>(
  typed: TypedText,
  { stored = typed.over[0] ?? '', limit, send }: Request<Answer>,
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
  const answer = await send(text, stored);
  if (text !== typed.text) {
    showActionToast({ text: 'Текст успели изменить — обе правки сохранены', shownMs: 6000 });
  }
  return answer;
}

type RecordNote = { over: TypedText['over']; stored: string | null | undefined };

/** Sends the edit of an event or a task. Its description is merged with other people's changes. */
export const saveWithNote = <Answer>(
  patch: EventPatch,
  { over, stored = over[0] }: RecordNote,
  send: (patch: EventPatch) => Promise<Answer>,
): Promise<Answer> =>
  patch.description === undefined
    ? send(patch)
    : saveSharedText(
        { text: patch.description ?? '', over },
        {
          stored: stored ?? '',
          limit: MAX_EVENT_DESCRIPTION_LENGTH,
          send: (text, replaces) => send({ ...patch, description: text || null, replaces }),
        },
      );
