/*
 * Shows the outcome of an invitation in one of three forms: a bare hint when there is no code, one
 * card for a returning member, or a personal form together with a card for the family's code. The
 * code and its texts come from the held invite, and the one state kept here is the note about
 * sharing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAwaiting } from '@/data/cache/awaited';
import { shadows } from '@/design';
import { AdultForm } from '@/ui/members/invite/AdultForm';
import { InviteCard } from '@/ui/members/invite/InviteCard';
import { personalShareNote, type ShareResult } from '@/ui/members/invite/share';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { InSight } from '@/ui/screen/InSight';
import { NewsLine } from '@/ui/settings/form';
import type { HeldInvite } from '../useAdmission';

type Props = {
  invite: HeldInvite;
  inviterName: string;
  busy: boolean;
  onRevoke: () => void;
  /** Issues another code for the same member; null if that failed. */
  onRenew: () => Promise<string | null>;
};

/** The family's code, twice: in a personal invite, and in one for the family's chat. */
export function InviteResult({ invite, inviterName, busy, onRevoke, onRenew }: Props) {
  // The hooks below must stay above the early returns, because the invite can change from one form
  // to another between renders.
  const { code, expiresAt, hint, returning } = invite;
  const [note, setNote] = useState<string | null>(null);
  useAwaiting();
  // Sending and dismissing both end here, so the latest result replaces the earlier note.
  const tell = (result: ShareResult) => setNote(personalShareNote(result));

  if (code === '') return <ThemedText>{hint}</ThemedText>;

  // For a returning member, revoking and renewing are the same action, onRenew. The card's key is
  // the member's id, so nothing it holds passes to another person.
  if (returning) {
    return (
      <InSight subject={code + hint}>
        <InviteCard
          key={returning.id}
          own={{
            title: `КОД ДЛЯ ВХОДА — ${returning.displayName.toUpperCase()}`,
            // Fixes the member's name in the message, so the card has to supply only its own
            // argument.
            messageOf: (own) => returning.messageOf(returning.displayName, own),
            renew: onRenew,
          }}
          code={code}
          expiresAt={expiresAt}
          hint={hint}
          inviterName={inviterName}
          busy={busy}
          onRevoke={onRenew}
        />
      </InSight>
    );
  }

  // The subject joins code and hint, so a change in either counts as new content for InSight.
  return (
    <InSight subject={code + hint}>
      <View style={{ gap: 12 }}>
        <RewardCard style={shadows.card}>
          <AdultForm
            code={code}
            inviterName={inviterName}
            onSent={(_entry, result) => tell(result)}
            onDismiss={tell}
          />
          {note && <NewsLine>{note}</NewsLine>}
        </RewardCard>
        <InviteCard
          code={code}
          expiresAt={expiresAt}
          hint={hint}
          inviterName={inviterName}
          busy={busy}
          onRevoke={onRevoke}
        />
      </View>
    </InSight>
  );
}
