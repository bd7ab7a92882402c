import { settings } from '@/contracts/settings';
import { account } from './account';
import { chat } from './chat';
import { family } from './family';
import { hints } from './hints';
import { records } from './records';
import { rewards } from './rewards';
import { bearer } from './transport';

/** All requests to the service. The token isn't stored here: every caller passes it. */
export const api = {
  ...account,
  ...family,
  ...records,
  ...rewards,
  ...hints,
  ...chat,

  /** URL and headers of the member's data archive, which the phone's own downloader fetches. */
  exportArchiveRequest: (token: string) => ({
    url: `${settings.apiUrl}/families/members/self/export/archive`,
    headers: bearer(token),
  }),
};
