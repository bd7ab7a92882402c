import { useEffect, useEffectEvent } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { deviceTimezone } from '@/contracts/rules/timezone';
import { afterFirstPicture } from '../stores/firstPicture';

type UpdateSelf = (patch: { timezone: string; timezoneSource: 'device' }) => Promise<void>;

/** A family on holiday is reminded by the clock on the wall, unless the member chose a zone. */
export function useDeviceTimezone(member: FamilyMember | null, updateSelf: UpdateSelf) {
  const stored = member?.timezoneSource === 'manual' ? null : member?.timezone;

  const tellService = useEffectEvent((timezone: string) => {
    updateSelf({ timezone, timezoneSource: 'device' }).catch(() => {
      // The next start tries again.
    });
  });

  useEffect(() => {
    if (!stored) return;
    // The first question about zones makes the engine read all it knows of them.
    return afterFirstPicture(() => {
      const timezone = deviceTimezone();
      if (stored !== timezone) tellService(timezone);
    });
  }, [stored]);
}
