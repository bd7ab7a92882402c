/*
 * Builds a member and family around an id and passes them through the app's own `readAnswer`: a
 * sample that no longer fits the formats throws.
 */
import type { MeResponse } from '@/contracts/auth';
import { readAnswer } from '../api/answers/readAnswer';

/**
 * Shared by the person and the family's settings.
 */
const zone = { timezone: 'Europe/Moscow' };

/** An adult alone in their family, with default settings. */
export function sampleMe(id: string): MeResponse {
  const person = { id, displayName: id, role: 'ADULT', defaultRecordVisibility: 'FAMILY', ...zone };
  const family = { id: `family-${id}`, name: 'Соколовы', members: [], settings: zone };
  const me = readAnswer('me', { member: person, family });
  if (!me) throw new Error('Not a member as the formats have it');
  return me;
}
