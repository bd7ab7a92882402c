import { Refusal } from './refusal';

type TextEdit = { text: string | null | undefined; replaces: string | undefined };

/** Refuses an edit of a text that somebody else has changed since the phone fetched it. */
export function refuseOverwriting(stored: string | null, { text, replaces }: TextEdit) {
  const now = stored ?? '';
  if (text === undefined || replaces === undefined) return;
  if (now !== replaces && now !== (text ?? '')) {
    throw new Refusal(412, 'Текст только что изменили — попробуй ещё раз');
  }
}
