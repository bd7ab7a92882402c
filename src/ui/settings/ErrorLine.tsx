import { InSight } from '@/ui/screen/InSight';
import { Pad, StatusLine } from './form';

/** What went wrong: brought into sight, and said aloud. */
export const ErrorLine = ({ children }: { children: string }) => (
  <InSight subject={children} role="alert">
    <StatusLine danger>{children}</StatusLine>
  </InSight>
);

/** The same as the last row of a group. */
export const GroupError = ({ children }: { children: string }) => (
  <Pad>
    <ErrorLine>{children}</ErrorLine>
  </Pad>
);
