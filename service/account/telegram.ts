/*
 * Redeems a code of the kind `telegram` for a made-up messenger account.
 */
import { endOwnCodes, usableCode } from '../members/codes';
import { editProfile } from '../members/newMember';
import { found } from '../store/refusal';
import type { Service } from '../store/service';

/** Links a messenger, as if the member had opened the bot with their code. */
export function linkTelegram(service: Service, code: string, username: string) {
  const { store, now } = service;
  const { id, memberId } = usableCode(service, ['telegram'], code);
  const member = found(store.members.get(memberId));
  // The messenger id is derived from the member's, so linking again gives the same one.
  const linked = editProfile(service, member, {
    messengerUserId: `tg-${memberId}`,
    messengerUsername: username,
    notifyMessenger: true,
    notifyTelegram: true,
  });
  // Builds on `linked`, since spreading `member` would undo the edit above. The data export lists
  // a messenger only when this date is set.
  store.members.put({ ...linked, linkedAt: now().toISOString() });
  store.codes.remove(id);
  endOwnCodes(service, memberId);
  return memberId;
}
