/*
 * Ties a push token to one member at a time. The token itself is the row's id, so a member who
 * registers again replaces their own row instead of adding a second.
 */
import {
  pushDeviceRegisterRequestSchema,
  pushDeviceRegisterResponseSchema,
  pushDeviceUnregisterRequestSchema,
  pushDeviceUnregisterResponseSchema,
} from '@/contracts/push';
import { funnelStepQuerySchema, usageEventsRequestSchema } from '@/contracts/usage';
import type { Endpoints } from './endpoints';
import { Refusal } from './refusal';
import type { Service } from './service';

/** Push registrations are kept, though nothing is pushed; usage reports are only checked. */
export function deviceEndpoints({ store }: Service, { open, member }: Endpoints) {
  member(
    'POST /push/devices',
    { body: pushDeviceRegisterRequestSchema, reply: pushDeviceRegisterResponseSchema },
    ({ me, body: { token, platform } }) => {
      // A token that nobody holds gives undefined here and passes, as does the caller's own;
      // another member's is refused before anything is written.
      const owner = store.devices.get(token)?.memberId;
      if (owner && owner !== me.id) {
        throw new Refusal(409, 'Уведомления на этом телефоне включены у другого аккаунта');
      }
      store.devices.put({ id: token, familyId: me.familyId, memberId: me.id, platform });
      return { registered: true as const };
    },
  );

  member(
    'POST /push/devices/delete',
    { body: pushDeviceUnregisterRequestSchema, reply: pushDeviceUnregisterResponseSchema },
    ({ me, body }) => {
      // An unknown token and another member's both answer `unregistered: false`, and no row is
      // touched.
      const isMine = store.devices.get(body.token)?.memberId === me.id;
      if (isMine) store.devices.remove(body.token);
      return { unregistered: isMine };
    },
  );

  // With no reply schema and an undefined result, both usage routes answer 204.
  member('POST /usage/events', { body: usageEventsRequestSchema }, () => undefined);
  open('POST /usage/step', { query: funnelStepQuerySchema }, () => undefined);
}
