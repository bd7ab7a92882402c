import { InSight } from '@/ui/screen/InSight';
import { NewsLine, Pad } from './form';

/** An error message, scrolled into view and announced to screen readers. */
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
