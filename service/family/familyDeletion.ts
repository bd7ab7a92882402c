/*
 * Schedules, cancels and finally carries out the deletion of a whole family. A request only stores
 * a deadline on the family record; until removeDueFamilies finds that deadline passed, cancelling
 * sets deletion back to null and the family stays.
 */
import { FAMILY_DELETION_WINDOW_MS } from '@/contracts/accountConstants';
import {
  cancelFamilyDeletionResponseSchema,
  deleteFamilyRequestSchema,
  deleteFamilyResponseSchema,
} from '@/contracts/familyDeletion';
import type { Endpoints } from '../endpoints';
import { asAdult } from '../members/relatives';
import { found, Refusal } from '../store/refusal';
import { isPassword } from '../store/secrets';
import type { Service } from '../store/service';

/**
 * Removes the families whose deletion is due. There is no timer: this runs before every request.
 */
export function removeDueFamilies({ store, now }: Service) {
  for (const { id, deletion } of store.families.all()) {
    // A null deletion means nothing is scheduled. The comparison includes equality, so a family
    // goes at the very moment of cancelAt.
    if (deletion && new Date(deletion.cancelAt) <= now()) store.removeFamily(id);
  }
}

export function familyDeletionEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  member(
    'POST /families/current/deletion',
    { body: deleteFamilyRequestSchema, reply: deleteFamilyResponseSchema },
    ({ me, body, now }) => {
      const { familyId, profile } = asAdult(me, 'Удалить семью может только взрослый');
      // The password is asked for only when the member has one and has neither a verified email
      // nor a linked messenger.
      const isProven = profile.emailVerified || profile.messengerUserId || !me.passwordHash;
      if (!isProven && !isPassword(body.password ?? '', me.passwordHash)) {
        throw new Refusal(403, 'Пароль не подошёл');
      }
      const family = found(store.families.get(familyId));
      const cancelAt = new Date(now.getTime() + FAMILY_DELETION_WINDOW_MS).toISOString();
      // Asking again keeps the first initiator and deadline: a second request a day later doesn't
      // postpone the deletion, and the reply repeats the original cancelAt.
      const deletion = family.deletion ?? { initiatorMemberId: me.id, cancelAt };
      store.families.put({ ...family, deletion });
      return { scheduled: true as const, cancelAt: deletion.cancelAt, timezone: family.timezone };
    },
  );

  member(
    'POST /families/current/deletion/cancel',
    { reply: cancelFamilyDeletionResponseSchema },
    ({ me }) => {
      const family = found(store.families.get(asAdult(me).familyId));
      store.families.put({ ...family, deletion: null });
      // family was read before the put, so this tells whether a deletion was pending.
      return { canceled: family.deletion !== null };
    },
  );
}
