/*
 * Shows one of two views of deleting a family, picked by `family.pendingDeletion`: a card with the
 * planned deletion and a cancel button, or a row that opens a confirmation in its place. The
 * deletion state and its actions come from the caller, so both views share one `busy` flag. Once
 * the family data gains or loses a pending deletion, the next render swaps the views without any
 * navigation.
 */
import { useState } from 'react';
import type { Family, FamilyMember } from '@/contracts/members';
import { Section } from '@/ui/screen/Section';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { say } from '@/ui/spoken/say';
import { useFormInPlace } from '@/ui/spoken/useFormInPlace';
import { useOnChange } from '@/ui/useOnChange';
import { ConfirmDeletionCard } from './ConfirmDeletionCard';
import { needsPassword } from './needsPassword';
import { PendingDeletionCard } from './PendingDeletionCard';
import type { FamilyDeletion } from './useFamilyDeletion';

type Props = { family: Family; adult: FamilyMember; deletion: FamilyDeletion };

export function DangerZone({ family, adult, deletion: { busy, start, cancel } }: Props) {
  const { name, settings, pendingDeletion } = family;
  const [isNews, setNews] = useState(false);
  // Watches only whether a deletion is pending, so new details of the same deletion don't count as
  // a change. Cancelling is spoken here because the pending card is gone by then; a start is left
  // to that card, through `isNews`.
  useOnChange(pendingDeletion === null, (isSafe) => {
    setNews(true);
    if (isSafe) say('Удаление семьи отменено');
  });

  if (pendingDeletion) {
    return (
      <PendingDeletionCard
        pending={pendingDeletion}
        isNews={isNews}
        timezone={settings.timezone}
        busy={busy}
        onCancel={cancel}
      />
    );
  }
  return (
    <StartDeletion
      familyName={name}
      busy={busy}
      needsPassword={needsPassword(adult)}
      hasChildren={family.members.some(({ role }) => role === 'CHILD')}
      onDelete={start}
    />
  );
}

type StartProps = {
  familyName: string;
  busy: boolean;
  needsPassword: boolean;
  hasChildren: boolean;
  onDelete: (password?: string) => void;
};

const LABEL = 'Удалить данные семьи';
const HINT = 'Заранее можно скачать свои данные в «Приватность и данные»';

/**
 * Opening replaces the row with the card rather than adding to it. `openerRef` and `close` come
 * from the same hook, which ties the row to the form that takes its place.
 */
function StartDeletion(props: StartProps) {
  const { isOpen, openerRef, open, close } = useFormInPlace();
  if (isOpen) return <ConfirmDeletionCard {...props} onClose={close} />;
  return (
    <Section title="ОПАСНАЯ ЗОНА" index={6} danger>
      <SettingsRow
        ref={openerRef}
        icon="trash"
        tone="danger"
        danger
        label={LABEL}
        sublabel={HINT}
        accessibilityLabel={`${LABEL}. ${HINT}`}
        trailing="none"
        onPress={open}
      />
    </Section>
  );
}
