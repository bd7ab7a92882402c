import type { MemberChangeRequest } from '@/contracts/family';
import { apiErrorMessage } from '@/data/api/errors';
import { useCancelMemberRequest } from '@/data/family/requests';
import { SettingsRow } from '@/ui/settings/SettingsRow';

const LABELS = {
  REMOVE: 'Ждём ответа: убрать из семьи',
  MAKE_CHILD: 'Ждём ответа: сделать ребёнком',
};

/** A change that waits for the member's own word. A tap takes it back. */
export function PendingAsk({ request }: { request: MemberChangeRequest }) {
  const { mutate: cancel, isPending, error } = useCancelMemberRequest();
  return (
    <SettingsRow
      icon="clock"
      label={LABELS[request.kind]}
      sublabel={error ? apiErrorMessage(error) : 'Без ответа ничего не изменится · отменить'}
      accessibilityLabel="Отменить просьбу"
      trailing="none"
      disabled={isPending}
      onPress={() => cancel(request.id)}
    />
  );
}
