/*
 * Connects the invitation and consent parts of the family tab to the actions and shared state of
 * useAdmission. The banner opens a sheet of choices. From there a code is requested, a member is
 * brought back, or the form for a child takes the banner's place. Whatever invite the hook then
 * holds is shown by InviteResult, and its error comes last. The one busy flag goes to the form,
 * banner, result and consents, so work in one of them holds up the others.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import type { Family, FamilyMember } from '@/contracts/members';
import { isProvenAdult } from '@/contracts/rules/isProvenAdult';
import { surelyReturns } from '@/contracts/rules/returnsAlone';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useFormInPlace } from '@/ui/spoken/useFormInPlace';
import { ChildFormSection } from './invite/ChildFormSection';
import { InviteBanner } from './invite/InviteBanner';
import { InviteResult } from './invite/InviteResult';
import { InviteSheet } from './invite/InviteSheet';
import { PendingConsents } from './PendingConsents';
import { ChildJoinRequests } from './requests/ChildJoinRequests';
import { useAdmission } from './useAdmission';

/** The adults' part of the tab: inviting people, and answering requests. */
export function Admission({ member, family }: { member: FamilyMember; family: Family }) {
  const {
    busy,
    error,
    invite,
    inviteFamily,
    replaceCode,
    addChild,
    bringBack,
    renewReturn,
    grantConsent,
  } = useAdmission();
  const [isChoosing, setChoosing] = useState(false);
  // The form and the banner are alternatives, so openerRef has a button to point at only while the
  // form is closed.
  const { isOpen, openerRef, open, close } = useFormInPlace();
  const isProven = isProvenAdult(member);

  // Where an adult who isn't proven is sent, both from the banner and from the sheet's choice to
  // add a child.
  const openAccount = () => router.push(settingsRoutes.account);

  // The sheet's lockedOut leaves out the viewer and those whom surelyReturns accepts. If nobody
  // remains, the sheet doesn't offer to bring anyone back.
  return (
    <>
      {isOpen ? (
        <ChildFormSection
          busy={busy}
          onAdd={(name) =>
            addChild(name, () => {
              // Passed to addChild as a callback, so the form stays open, with the typed name,
              // until addChild calls it.
              close();
              sayOnArrival(`${name} в семье`);
            })
          }
          onCancel={close}
        />
      ) : (
        <InviteBanner
          ref={openerRef}
          needsVerify={!isProven}
          busy={busy}
          onPress={() => setChoosing(true)}
          onVerify={openAccount}
        />
      )}
      <InviteSheet
        visible={isChoosing}
        isProven={isProven}
        lockedOut={family.members.filter((one) => one.id !== member.id && !surelyReturns(one))}
        onClose={() => setChoosing(false)}
        onCode={inviteFamily}
        onChild={() => (isProven ? open() : openAccount())}
        onReturn={bringBack}
      />
      {invite && (
        <InviteResult
          invite={invite}
          inviterName={member.displayName}
          busy={busy}
          onRevoke={replaceCode}
          onRenew={() => renewReturn(invite)}
        />
      )}
      <ChildJoinRequests isAdult />
      <PendingConsents
        pending={family.pendingGuardianConsents}
        isProven={isProven}
        busy={busy}
        onGrant={grantConsent}
      />
      {error && <ErrorLine>{error}</ErrorLine>}
    </>
  );
}
