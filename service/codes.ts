import { FAMILY_INVITE_MAX_USES } from '@/contracts/accountConstants';
import { Refusal } from './refusal';
import type { CodeRow } from './rows';
import { newCode } from './secrets';
import type { Service } from './service';

const HOUR_MS = 3_600_000;
const LIVES_MS = { family: 7 * 24 * HOUR_MS, child: 7 * 24 * HOUR_MS, telegram: HOUR_MS };

/** For this long the same request with a code is the first one again, whose answer got lost. */
export const REPEAT_MS = 60_000;

export const isJustNow = ({ now }: Service, instant: string) =>
  now().getTime() - Date.parse(instant) < REPEAT_MS;

type NewCode = Pick<CodeRow, 'familyId' | 'kind' | 'memberId' | 'issuedById'>;

export function issueCode(service: Service, given: NewCode) {
  const { store, now } = service;
  if (given.kind === 'child') endOwnCodes(service, given.memberId);
  const expiresAt = new Date(now().getTime() + LIVES_MS[given.kind]).toISOString();
  const { id } = store.codes.put({ id: newCode(), ...given, expiresAt, uses: 0 });
  return { code: id, expiresAt };
}

/**
 * A member's own code may lie in the wrong chat. It ends with a newer one, and as soon as the member
 * comes in otherwise: who still brings it may be somebody else.
 */
export function endOwnCodes({ store }: Service, memberId: string) {
  // Their invites and the messenger's code stand under the same member.
  for (const { id, kind } of store.codes.where('memberId', memberId)) {
    if (kind === 'child') store.codes.remove(id);
  }
}

/**
 * Nobody comes into the member's profile by what was given before: their codes, an adult's yes to a
 * new device, or a messenger that is yet to be linked.
 */
export function endWaysIn({ store }: Service, memberId: string) {
  for (const { id, kind } of store.codes.where('memberId', memberId)) {
    if (kind !== 'family') store.codes.remove(id);
  }
  store.childJoins.removeOfMember(memberId);
}

/** The code, while it still works. */
export function usableCode(service: Service, kinds: CodeRow['kind'][], code: string): CodeRow {
  const row = service.store.codes.get(code);
  const works = row && kinds.includes(row.kind) && new Date(row.expiresAt) > service.now();
  if (works && row.uses < FAMILY_INVITE_MAX_USES) return row;
  if (works) {
    throw new Refusal(
      404,
      `Код не подходит: по нему уже вошли ${FAMILY_INVITE_MAX_USES} человек. Попроси свежий у того, кто звал.`,
    );
  }
  throw new Refusal(404, 'Код не подходит. Попроси свежий у того, кто звал.');
}
