import type { pushDevice as phone } from './pushDevice';

/**
 * The browser build receives no notifications, but a phone that does can be played, if this stands
 * in the page before the app starts: `playedPhone = { granted: false, canAskAgain: true }`
 */
type PlayedPhone = {
  granted: boolean;
  canAskAgain: boolean;
  /** What its owner answers when the system asks. */
  allows?: boolean;
};

const played = (): PlayedPhone | undefined => Object(globalThis).playedPhone;
const permission = async () => played() ?? { granted: false, canAskAgain: false };

export const pushDevice: typeof phone = {
  isConfigured: () => played() !== undefined,
  permission,
  askPermission: async () =>
    Object.assign(await permission(), { granted: played()?.allows === true }),
  prepareChannel: async () => {},
  token: async () => (played() ? 'token-of-the-played-phone' : null),
};
