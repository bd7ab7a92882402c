/*
 * Serves a family's notes and lets other code add one through `addNote`. Reading collects the
 * notes that the member can see and marks the unpinned ones as those that may be left out of a
 * long list. Changing or deleting goes through `noteOf`, which looks the note up on behalf of the
 * member, before anything is written.
 */
import { NOTES_LIST_LIMIT } from '@/contracts/constants';
import {
  createNoteRequestSchema,
  listNotesResponseSchema,
  updateNoteRequestSchema,
} from '@/contracts/lists';
import type { Endpoints } from '../endpoints';
import { FAMILY, ownFamily } from '../members/relatives';
import { canSee, refuseHiding, seenBy } from '../members/visibility';
import { refuseOverwriting } from '../store/refuseOverwriting';
import type { MemberRow, NoteRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { withinLimit } from '../store/withinLimit';

export function addNote(
  { store, now }: Service,
  me: MemberRow,
  text: string,
  visibility = me.profile.defaultRecordVisibility,
): NoteRow {
  return store.notes.put({
    id: newId(),
    familyId: me.familyId,
    text,
    authorMemberId: me.id,
    visibility,
    pinnedAt: null,
    createdAt: now().toISOString(),
  });
}

export function notesEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  const noteOf = (me: MemberRow, id: string) =>
    seenBy(me, store.notes.get(id), 'Этой заметки уже нет');

  member(`GET ${FAMILY}/notes`, { reply: listNotesResponseSchema }, ({ me, part }) => {
    const notes = store.notes.ofFamily(ownFamily(me, part)).filter((row) => canSee(me, row));
    // Only these may be dropped to meet the limit, so a pinned note stays however old it is.
    const loose = notes.filter(({ pinnedAt }) => !pinnedAt);
    return { notes: withinLimit(notes, NOTES_LIST_LIMIT, loose) };
  });

  member(`POST ${FAMILY}/notes`, { body: createNoteRequestSchema }, ({ me, body, part }) => {
    ownFamily(me, part);
    addNote(service, me, body.text, body.visibility);
  });

  member(
    `PATCH ${FAMILY}/notes/:noteId`,
    { body: updateNoteRequestSchema },
    ({ me, body: { pinned, replaces, ...fields }, part, now }) => {
      // The lookup and both checks come before `put`: if one of them throws, the stored note is
      // unchanged.
      const row = noteOf(me, part('noteId'));
      // `replaces` only serves this comparison with the stored text. It is split off from `fields`
      // so that it doesn't end up in the row.
      refuseOverwriting(row.text, { text: fields.text, replaces });
      refuseHiding(me, row, fields);
      // A note that is already pinned keeps its place.
      const pinnedAt = pinned ? (row.pinnedAt ?? now.toISOString()) : null;
      store.notes.put({ ...row, ...fields, ...(pinned !== undefined && { pinnedAt }) });
    },
  );

  member(`DELETE ${FAMILY}/notes/:noteId`, {}, ({ me, part }) =>
    store.notes.remove(noteOf(me, part('noteId')).id),
  );
}
