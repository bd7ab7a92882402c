import type { Note } from '@/contracts/lists';

/** What has been sent of a new note, and which notes there were before the first try. */
export type EarlierTries = { texts: string[]; oldIds: string[] };

/** Without a list nothing would tell the new note from an old one with the same words. */
export function withTry(tries: EarlierTries | null, text: string, notes: Note[] | undefined) {
  if (tries) return { ...tries, texts: [...tries.texts, text] };
  return notes ? { texts: [text], oldIds: notes.map(({ id }) => id) } : null;
}

/** Whether a try that seemed to fail has made this note after all. */
export const isMadeBy = ({ texts, oldIds }: EarlierTries, memberId: string, note: Note) =>
  note.authorMemberId === memberId && texts.includes(note.text) && !oldIds.includes(note.id);
