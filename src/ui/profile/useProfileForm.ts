import { useState } from 'react';
import {
  beginSubmit,
  editDraft,
  followMember,
  isDirty,
  markSaved,
  type ProfileMember,
  startDraft,
  unsavedChange,
} from './profileDraft';

export type ProfileForm = ReturnType<typeof useProfileForm>;

/** A member's name and the other names of theirs while they are being edited. */
export function useProfileForm(member: ProfileMember | null | undefined) {
  const known = member ?? null;
  const [kept, setDraft] = useState(() => startDraft(known));
  const draft = followMember(kept, known);
  if (draft !== kept) setDraft(draft);

  return {
    name: draft.texts.name,
    setName: (text: string) => setDraft((latest) => editDraft(latest, 'name', text)),
    /** Separated by commas. */
    aliases: draft.texts.aliases,
    setAliases: (text: string) => setDraft((latest) => editDraft(latest, 'aliases', text)),
    dirty: isDirty(draft, known),
    /** What a save would send now, or null when the server has it all. */
    unsaved: unsavedChange(draft, known),
    beginSubmit: () => setDraft(beginSubmit),
    markSaved: () => setDraft(markSaved),
  };
}
