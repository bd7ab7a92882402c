/*
 * Joins four people one after another through the service's own request and throws at the first
 * refusal, so that a test doesn't go on with a smaller family.
 */
import { DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import type { FamilyService } from '../familyService';

/** Four more people join the demo family. Returns Анна's token. */
export async function familyOfEight({ client }: FamilyService) {
  for (const displayName of ['Екатерина', 'Максимилиан', 'Вера', 'Игорь']) {
    const body = { code: DEMO_FAMILY_CODE, displayName, consentGranted: true };
    const { status } = await client.send('POST /auth/join', { body });
    if (status >= 300) throw new Error(`${displayName} could not join: ${status}`);
  }
  return client.signIn();
}
