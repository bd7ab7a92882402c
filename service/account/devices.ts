/*
 * Keeps one row per push token, tied to the member and the session that registered it. A phone may
 * pass from one account to another, so registration first asks who holds the token now, and
 * removal touches only the caller's own row. The two usage endpoints have a schema for their input
 * but do nothing with it.
 */
import {
  pushDeviceRegisterRequestSchema,
  pushDeviceRegisterResponseSchema,
  pushDeviceUnregisterRequestSchema,
  pushDeviceUnregisterResponseSchema,
} from '@/contracts/push';
import { funnelStepQuerySchema, usageEventsRequestSchema } from '@/contracts/usage';
import type { Endpoints } from '../endpoints';
import { Refusal } from '../store/refusal';
import type { Service } from '../store/service';

/** Stores push registrations, though nothing is pushed, and only validates usage reports. */
export function deviceEndpoints({ store }: Service, { open, member }: Endpoints) {
  /** A registration ends only with the session that made it. */
  const ownerOf = (token: string) => {
    // A session that a password change has ended can still be in the store, so its mark is checked
    // too. Such a token counts as free, and another account may take it over.
    const session = store.sessions.get(store.devices.get(token)?.sessionId ?? '');
    return session?.endedByPassword ? undefined : session?.memberId;
  };

  member(
    'POST /push/devices',
    { body: pushDeviceRegisterRequestSchema, reply: pushDeviceRegisterResponseSchema },
    ({ me, session, body: { token, platform } }) => {
      const owner = ownerOf(token);
      // The same member may register again, for example after a new sign-in.
      if (owner && owner !== me.id) {
        throw new Refusal(409, 'Уведомления на этом телефоне включены у другого аккаунта');
      }
      const { familyId, id: memberId } = me;
      // The token is the row's id, so registering again replaces the row and moves it to the
      // current session.
      store.devices.put({ id: token, familyId, memberId, sessionId: session.id, platform });
      return { registered: true as const };
    },
  );

  member(
    'POST /push/devices/delete',
    { body: pushDeviceUnregisterRequestSchema, reply: pushDeviceUnregisterResponseSchema },
    ({ me, body }) => {
      const isMine = store.devices.get(body.token)?.memberId === me.id;
      // An unknown token and somebody else's get the same answer, `unregistered: false`, and
      // nothing is removed.
      if (isMine) store.devices.remove(body.token);
      return { unregistered: isMine };
    },
  );

  member('POST /usage/events', { body: usageEventsRequestSchema }, () => undefined);
  open('POST /usage/step', { query: funnelStepQuerySchema }, () => undefined);
}
