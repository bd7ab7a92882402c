import { useEffect, useEffectEvent } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { OWN_CLOCKS } from '@/contracts/rules/timezone';
import { secureStorage } from '@/design/platform/secureStorage';
import { onReconnect } from '../offline/connectivity';
import { useZoneHere } from '../stores/useZoneHere';

type UpdateSelf = (patch: { timezone: string; timezoneSource: 'device' }) => Promise<void>;

/**
 * Sends the phone's time zone to the service, so that a family on holiday is reminded by local
 * time, unless the member has chosen a zone. Their tablet at home may be in another one: each
 * device only reports its own changes, or they would overwrite each other forever.
 */
export function useDeviceTimezone(member: FamilyMember | null, updateSelf: UpdateSelf) {
  const here = useZoneHere();
  const { id, timezone, timezoneSource } = member ?? {};

  const tellService = useEffectEvent(async () => {
    if (timezoneSource === 'manual') return;
    const key = `tamiro.told-timezone.${id}`;
    const isTold = (await secureStorage.getItem(key)) === here;
    const isElsewhere = timezoneSource === 'device' && isTold;
    if (timezone !== here && !isElsewhere) {
      await updateSelf({ timezone: here, timezoneSource: 'device' });
    }
    if (!isTold) await secureStorage.setItem(key, here);
  });

  useEffect(() => {
    if (!id || !timezone || !timezoneSource || here === OWN_CLOCKS) return;
    // After a failure it is retried at the next start or reconnection.
    const tell = () => void tellService().catch(() => {});
    tell();
    return onReconnect(tell);
  }, [id, timezone, timezoneSource, here]);
}
