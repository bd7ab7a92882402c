import { FAMILY_INVITE_MAX_USES } from '@/contracts/accountConstants';
import { MS_PER_HOUR } from '@/contracts/rules/zonedTime';
import { Refusal } from '../store/refusal';
import type { CodeRow, LetterRow } from '../store/rows';
import { newCode } from '../store/secrets';
import type { Service } from '../store/service';

const LIVES_MS = {
  family: 24 * MS_PER_HOUR,
  child: 7 * 24 * MS_PER_HOUR,
  telegram: MS_PER_HOUR,
};

/** How long a repeated request with the same code counts as a retry after a lost response. */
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
 * Ends a member's own codes, which may lie in the wrong chat. Called when a newer code is issued,
 * and when the member signs in another way: from then on, only somebody else would use the old one.
 */
export function endOwnCodes({ store }: Service, memberId: string) {
  // The member's invites and messenger codes have the same `memberId`, and stay.
  for (const { id, kind } of store.codes.where('memberId', memberId)) {
    if (kind === 'child') store.codes.remove(id);
  }
}

/**
 * Ends everything that could still open the member's profile: their codes, approvals of new
 * devices, the key with which they joined, codes for linking a messenger, and its sign-in links.
 */
export function endWaysIn(service: Service, memberId: string) {
  const { store } = service;
  for (const { id, kind } of store.codes.where('memberId', memberId)) {
    if (kind !== 'family') store.codes.remove(id);
  }
  store.childJoins.removeOfMember(memberId);
  store.joins.removeOfMember(memberId);
  endLinks(service, 'enter', memberId);
}

/** Ends the links of this kind that a member was sent earlier. */
export function endLinks({ store }: Service, kind: LetterRow['kind'], memberId: string) {
  for (const letter of store.letters.where('memberId', memberId)) {
    if (letter.kind === kind) store.letters.put({ ...letter, used: true });
  }
}

/** The code, if it still works. Throws otherwise. */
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
