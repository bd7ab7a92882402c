/*
 * Shows the reminder row once for each of its five states. The state is fixed from outside, so
 * pressing a row doesn't move it to another.
 */
import { PushSettingsRow } from '@/ui/settings/PushSettingsRow';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { Sample } from '../Sample';

export const title = 'Напоминания на устройстве';

/**
 * Being async, it gives a rejected promise and doesn't throw at the call, so a press lets the row
 * meet a failed toggle.
 */
const refuse = async () => {
  throw new Error('Only developers read this');
};

export default function Push() {
  return (
    <>
      {(['checking', 'off', 'on', 'denied', 'unsupported'] as const).map((state) => (
        <Sample key={state} name={`PushSettingsRow, ${state}`}>
          <GroupCard>
            <PushSettingsRow
              state={state}
              busy={false}
              toggle={refuse}
              allowInSettings={async () => null}
            />
          </GroupCard>
        </Sample>
      ))}
    </>
  );
}
