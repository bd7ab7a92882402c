/*
 * Checks `isOwnInvite` for a member called «Вера» in a family of two. Each row of the table gives
 * an invite and the answer expected for it.
 */
import type { InviteCheckResult } from '@/contracts/auth';
import type { Family } from '@/contracts/members';
import { isOwnInvite } from './isOwnInvite';

const familyName = 'Наша семья';
const members = [{ displayName: 'Вера' }, { displayName: 'Лёва' }];
/**
 * The cast lets the members have nothing but a `displayName`, which is all that `isOwnInvite`
 * reads of them.
 */
const family = { name: familyName, members } as Family;

test.each<[string, InviteCheckResult, boolean | null]>([
  ['from one of us', { kind: 'family', familyName, inviterName: 'Вера' }, true],
  ['from a namesake', { kind: 'family', familyName, inviterName: 'Пётр' }, false],
  ['from nobody known', { kind: 'family', familyName }, true],
  ['from a Вера elsewhere', { kind: 'family', familyName: 'Дом', inviterName: 'Вера' }, false],
  ['for our child', { kind: 'child', familyName, memberName: 'Лёва' }, true],
  ['for oneself, or a namesake', { kind: 'child', familyName, memberName: 'Вера' }, null],
  ['for oneself elsewhere', { kind: 'child', familyName: 'Дом', memberName: 'Вера' }, false],
  ['for a child of namesakes', { kind: 'child', familyName, memberName: 'Митя' }, false],
])('an invite %s', (_, invite, isOwn) => {
  // `toBe` compares strictly, so a null can't pass for false.
  expect(isOwnInvite(invite, family, 'Вера')).toBe(isOwn);
});
