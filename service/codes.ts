import { Refusal } from './refusal';
import type { CodeRow } from './rows';
import { newCode } from './secrets';
import type { Service } from './service';

const HOUR_MS = 3_600_000;
const LIVES_MS = { family: 7 * 24 * HOUR_MS, child: 7 * 24 * HOUR_MS, telegram: HOUR_MS };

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
  if (row && kinds.includes(row.kind) && new Date(row.expiresAt) > now()) return row;
  throw new Refusal(404, 'Код не подходит. Попроси свежий у того, кто звал.');
}
