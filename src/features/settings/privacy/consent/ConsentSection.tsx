import { router } from 'expo-router';
import { useConsent } from '@/data/family/consent';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Section } from '@/ui/screen/Section';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Pad, StatusLine } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { Divider } from '@/ui/sheet/kit/GroupCard';
import { mutationError } from '@/ui/useAttempt';
import { GiveConsent } from './GiveConsent';

/** Whether Тамиро may read the member's messages, and how to allow it. */
export function ConsentSection({ index }: { index: number }) {
  return (
    <Section title="ОБРАБОТКА СООБЩЕНИЙ" index={index}>
      <Consent />
    </Section>
  );
}

function Consent() {
  const { member } = useSession();
  const { granted, error, isFetching, refetch, grant } = useConsent();

  if (granted) return <Granted />;
  if (granted === false) {
    // The role is checked first: the member may have become a child while the question was open.
    return member?.role === 'CHILD' ? <AskGuardian /> : <GiveConsent onGive={grant} />;
  }
  if (isFetching || !error) {
    return (
      <Pad>
        <StatusLine>Загружаю статус…</StatusLine>
      </Pad>
    );
  }
  return (
    <Pad>
      <ThemedText variant="subhead">Статус не загрузился</ThemedText>
      <ErrorLine>
        {mutationError(error, 'Нет связи с Тамиро — проверь интернет и обнови.')}
      </ErrorLine>
      <Button variant="soft" title="Обновить статус" onPress={() => refetch()} />
    </Pad>
  );
}

const Granted = () => (
  <>
    <Pad>
      <ThemedText>
        Тамиро обрабатывает сообщения семьи: превращает их в события, задачи и напоминания
      </ThemedText>
    </Pad>
    <Divider />
    <SettingsRow
      icon="trash"
      label="Отозвать согласие"
      sublabel="Удалением аккаунта на экране «Вход и устройства»"
      onPress={() => router.push(settingsRoutes.account)}
    />
  </>
);

function AskGuardian() {
  // A member who has just become an adult has lost the guardian's consent and has to give their
  // own, but this phone may not know the new role yet.
  useFreshMe();
  return (
    <Pad>
      <ThemedText>
        Согласие за несовершеннолетнего подтверждает его законный представитель в разделе «Семья».
      </ThemedText>
    </Pad>
  );
}
