import { PushPrepromptSheet } from './PushPrepromptSheet';
import { usePushPreprompt } from './usePushPreprompt';

type Props = {
  /** The member is known to agree that their messages are read. */
  isAllowed: boolean;
};

/** Offers notifications, once, to somebody who has settled on the tab. */
export const PushPreprompt = ({ isAllowed }: Props) => (
  <PushPrepromptSheet {...usePushPreprompt(isAllowed)} />
);
