import { InSight } from '@/ui/screen/InSight';
import { NewsLine, Pad } from './form';

/** What went wrong: brought into sight, and said aloud. */
export const ErrorLine = ({ children }: { children: string }) => (
  <InSight subject={children}>
    <NewsLine danger>{children}</NewsLine>
  </InSight>
);

/** The same as the last row of a group. */
export const GroupError = ({ children }: { children: string }) => (
  <Pad>
    <ErrorLine>{children}</ErrorLine>
  </Pad>
);
