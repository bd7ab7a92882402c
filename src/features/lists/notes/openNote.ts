import { router } from 'expo-router';

/** Without an id, a new one. */
export const openNote = (noteId?: string) =>
  router.push(`/compose?mode=note${noteId ? `&noteId=${encodeURIComponent(noteId)}` : ''}`);
