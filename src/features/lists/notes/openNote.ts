import { router } from 'expo-router';

/** Without an id, opens a new note. */
export const openNote = (noteId?: string) =>
  router.push(`/compose?mode=note${noteId ? `&noteId=${encodeURIComponent(noteId)}` : ''}`);
