import { settings } from '@/contracts/settings';
import { account } from './account';
import { chat } from './chat';
import { family } from './family';
import { hints } from './hints';
import { records } from './records';
import { rewards } from './rewards';
import { bearer } from './transport';

/** The app's one road to the service. It keeps no token: whoever calls brings it. */
export const api = {
  ...account,
  ...family,
  ...records,
  ...rewards,
  ...hints,
  ...chat,

  /** Where the member's data archive lies. The phone's own downloader fetches it. */
  exportArchiveRequest: (token: string) => ({
    url: `${settings.apiUrl}/families/members/self/export/archive`,
    headers: bearer(token),
  }),
};
