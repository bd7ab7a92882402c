/*
 * Creates and edits member rows, and records consent. A row wraps the public profile together with
 * data that stays out of it, such as the password hash, and repeats the profile's id and e-mail
 * address. `addMember` fills in the defaults for both parts, and `editProfile` keeps the address
 * the same in both.
 */
import { CONSENT_POLICY_VERSION } from '@/contracts/constants';
import { type FamilyMember, familyMemberSchema } from '@/contracts/members';
import { found } from '../store/refusal';
import type { MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';

type Newcomer = Partial<FamilyMember> & Pick<FamilyMember, 'displayName' | 'role'>;
/**
 * The omitted fields come from `addMember` itself, so a caller can't give the row an id that
 * differs from its profile's.
 */
type Rest = Partial<Omit<MemberRow, 'id' | 'familyId' | 'profile'>>;

/** The first colour that nobody in the family has yet. */
function freeColor(taken: number[]) {
  // With 0, 1 and 3 taken, this gives 2. Once all ten are in use, colours repeat by the number of
  // members: the eleventh gets 10 % 10 = 0, the twelfth 1.
  const free = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9].find((colorKey) => !taken.includes(colorKey));
  return free ?? taken.length % 10;
}

export function addMember(
  { store, now }: Service,
  familyId: string,
  newcomer: Newcomer,
  rest: Rest = {},
): MemberRow {
  const family = found(store.families.get(familyId));
  const taken = store.members.ofFamily(familyId).map((member) => member.profile.colorKey);
  // Order matters: the newcomer's fields come after the defaults and replace them, even the
  // colour, while `aliases` comes last so that it is an array in any case.
  const profile = familyMemberSchema.parse({
    id: newId(),
    colorKey: freeColor(taken),
    timezone: family.timezone,
    quietHoursStartMinute: null,
    quietHoursEndMinute: null,
    messengerUserId: null,
    email: null,
    emailVerified: false,
    notifyMessenger: false,
    notifyTelegram: false,
    defaultRecordVisibility: 'FAMILY',
    ...newcomer,
    aliases: newcomer.aliases ?? [],
  });
  return store.members.put({
    id: profile.id,
    familyId,
    profile,
    email: profile.email,
    passwordHash: null,
    joinedAt: now().toISOString(),
    consent: null,
    linkedAt: null,
    goalPrizeId: null,
    seenHints: [],
    invitedById: null,
    inviteExhausted: false,
    ...rest,
  });
}

export const consentNow = ({ now }: Service, byGuardian = false) => ({
  policyVersion: CONSENT_POLICY_VERSION,
  grantedAt: now().toISOString(),
  byGuardian,
});

/** Edits the profile. The row has a copy of the e-mail address, where sign-in looks it up. */
export function editProfile({ store }: Service, member: MemberRow, edit: Partial<FamilyMember>) {
  // The edit is shallow: a field that is given replaces the old value whole.
  const profile = { ...member.profile, ...edit };
  return store.members.put({ ...member, profile, email: profile.email });
}

/** A consent is only valid for the policy version to which it was given. */
export const hasConsent = ({ consent }: MemberRow) =>
  consent?.policyVersion === CONSENT_POLICY_VERSION;
