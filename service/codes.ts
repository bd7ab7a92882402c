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

type NewCode = Pick<CodeRow, 'familyId' | 'kind' | 'memberId'>;

export function issueCode({ store, now }: Service, { familyId, kind, memberId }: NewCode) {
  const expiresAt = new Date(now().getTime() + LIVES_MS[kind]).toISOString();
  const { id } = store.codes.put({ id: newCode(), familyId, kind, memberId, expiresAt, uses: 0 });
  return { code: id, expiresAt };
}

/** The code, while it still works. */
export function usableCode(
  { store, now }: Service,
  kinds: CodeRow['kind'][],
  code: string,
): CodeRow {
  const row = store.codes.get(code);
  const works = row && kinds.includes(row.kind) && new Date(row.expiresAt) > now();
  if (works && row.uses < FAMILY_INVITE_MAX_USES) return row;
  if (works) {
    throw new Refusal(
      404,
      `Код не подходит: по нему уже вошли ${FAMILY_INVITE_MAX_USES} человек. Попроси свежий у того, кто звал.`,
    );
  }
  throw new Refusal(404, 'Код не подходит. Попроси свежий у того, кто звал.');
}
