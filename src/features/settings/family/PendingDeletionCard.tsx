/*
 * Tells the family when its data will be erased, who started the countdown, and offers to cancel
 * it. The date comes from `cancelAt`, worded in the family's timezone rather than the device's.
 * The card doesn't hide itself after a cancel; it stays until the caller stops rendering it.
 */
import type { TextInstance } from 'react-native';
import type { Family } from '@/contracts/members';
import { formatDateTimeZone } from '@/contracts/rules/formats';
import { knownTimezone } from '@/contracts/rules/timezone';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Section } from '@/ui/screen/Section';
import { Pad } from '@/ui/settings/form';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { typesetSmall } from '@/ui/typeset';

type Props = {
  pending: NonNullable<Family['pendingDeletion']>;
  /** Whether the deletion was started while this screen was open. */
  isNews: boolean;
  timezone: string;
  busy: boolean;
  onCancel: () => void;
};

export function PendingDeletionCard({ pending, isNews, timezone, busy, onCancel }: Props) {
  // `initiatorDisplayName` may be null, and then the line about who started the deletion is left
  // out.
  const { cancelAt, initiatorDisplayName } = pending;
  // The key is `'begun'` only for a deletion that appeared while the screen was open. A card that
  // was there from the beginning passes null, so it makes no claim to be read first.
  const words = useReadFirst<TextInstance>(isNews ? 'begun' : null);
  const when = formatDateTimeZone(cancelAt, knownTimezone(timezone));

  return (
    <Section title="ОПАСНАЯ ЗОНА" index={6} danger>
      <Pad>
        <ThemedText ref={words}>
          {typesetSmall(
            `Удаление семьи запланировано: ${when} — все данные будут стёрты автоматически. Пока идёт отсчёт, семья работает как обычно — отменить может любой взрослый.`,
          )}
        </ThemedText>
        {initiatorDisplayName !== null && (
          <ThemedText variant="subhead">Кто запустил: {initiatorDisplayName}</ThemedText>
        )}
        <Button
          title={busy ? 'Отменяем…' : 'Отменить удаление'}
          loading={busy}
          onPress={onCancel}
        />
      </Pad>
    </Section>
  );
}
