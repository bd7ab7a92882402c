import { InSight } from '@/ui/screen/InSight';
import { Pad, StatusLine } from '@/ui/settings/form';

/** What went wrong, in the middle of a group. */
export const ErrorLine = ({ children }: { children: string }) => (
  <InSight subject={children} role="alert">
    <StatusLine danger>{children}</StatusLine>
  </InSight>
);

/** Why a setting was not changed, at the end of its group. */
export const GroupError = ({ children }: { children: string }) => (
  <InSight subject={children} role="alert">
    <Pad>
      <StatusLine danger>{children}</StatusLine>
    </Pad>
  </InSight>
);
