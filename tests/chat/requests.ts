import { DEMO_CHILD_CODE, DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import type { FamilyService } from '../familyService';
import type { Room } from './room';

/** Лёва asks for «Час игры с папой», and a child asks to join. Every adult gets both questions. */
export async function raiseRequests({ api }: Room, { client }: FamilyService, child = 'Миша') {
  const { prizes } = await api.call('GET /rewards');
  const leva = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
  const wish = { token: leva.body.token, body: { prizeId: prizes[1].id } };
  await client.send('POST /rewards/requests', wish);
  const body = { code: DEMO_FAMILY_CODE, displayName: child };
  await client.send('POST /auth/child-requests', { body });
}
