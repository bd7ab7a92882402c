import { useState } from 'react';
import type { ViewInstance } from 'react-native';
import type { Family, FamilyMember } from '@/contracts/members';
import { Section } from '@/ui/screen/Section';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { say } from '@/ui/spoken/say';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useOnChange } from '@/ui/useOnChange';
import { ConfirmDeletionCard } from './ConfirmDeletionCard';
import { needsPassword } from './needsPassword';
import { PendingDeletionCard } from './PendingDeletionCard';
import type { FamilyDeletion } from './useFamilyDeletion';

type Props = { family: Family; adult: FamilyMember; deletion: FamilyDeletion };

export function DangerZone({ family, adult, deletion: { busy, start, cancel } }: Props) {
  const { name, settings, pendingDeletion } = family;
  const [isNews, setNews] = useState(false);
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

function StartDeletion(props: StartProps) {
  const [step, setStep] = useState<'start' | 'confirming' | 'cancelled'>('start');
  const row = useReadFirst<ViewInstance>(step === 'cancelled' ? step : null);
  if (step === 'confirming')
    return <ConfirmDeletionCard {...props} onClose={() => setStep('cancelled')} />;
  return (
    <Section title="ОПАСНАЯ ЗОНА" index={6} danger>
      <SettingsRow
        ref={row}
        icon="trash"
        tone="danger"
        danger
        label={LABEL}
        sublabel={HINT}
        accessibilityLabel={`${LABEL}. ${HINT}`}
        trailing="none"
        onPress={() => setStep('confirming')}
      />
    </Section>
  );
}
