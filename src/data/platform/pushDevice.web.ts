import type { pushDevice as phone } from './pushDevice';

/**
 * The web build receives no notifications. To simulate a phone that does, set this before the app
 * starts: `playedPhone = { granted: false, canAskAgain: true }`
 */
type PlayedPhone = {
  granted: boolean;
  canAskAgain: boolean;
  /** The simulated answer to the system's permission dialog. */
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
