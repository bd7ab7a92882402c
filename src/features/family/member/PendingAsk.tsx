/*
 * Shows a change that is waiting for the member's answer, as a settings row that cancels the
 * request when tapped. While the cancellation runs the row is disabled; if it fails, the error
 * replaces the sublabel.
 */
import type { MemberChangeRequest } from '@/contracts/family';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useCancelMemberRequest } from '@/data/family/requests';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { useAttempt } from '@/ui/useAttempt';

/**
 * Looked up by the request's `kind`, so a new kind needs a label here.
 */
const LABELS = {
  REMOVE: 'Ждём ответа: убрать из семьи',
  MAKE_CHILD: 'Ждём ответа: сделать ребёнком',
};

/** A change that the member has to agree to. A tap cancels it. */
export function PendingAsk({ request }: { request: MemberChangeRequest }) {
  const { mutateAsync: cancel } = useCancelMemberRequest();
  const { run, busy, error } = useAttempt(CHECK_CONNECTION);
  return (
    <SettingsRow
      icon="clock"
      label={LABELS[request.kind]}
      sublabel={error ?? 'Без ответа ничего не изменится · отменить'}
      accessibilityLabel="Отменить просьбу"
      trailing="none"
      disabled={busy}
      onPress={() => run(() => cancel(request.id))}
    />
  );
}
