import { PushPrepromptSheet } from './PushPrepromptSheet';
import { usePushPreprompt } from './usePushPreprompt';

type Props = {
  /** Whether the member is known to have given their consent. */
  isAllowed: boolean;
};

/** Offers notifications once, when the member has stayed on the tab for a moment. */
export const PushPreprompt = ({ isAllowed }: Props) => (
  <PushPrepromptSheet {...usePushPreprompt(isAllowed)} />
);
