import type { pushDevice as phone } from './pushDevice';

/** The browser build receives no notifications. */
export const pushDevice: typeof phone = {
  isConfigured: () => false,
  permission: async () => ({ granted: false, canAskAgain: false }),
  askPermission: async () => ({ granted: false, canAskAgain: false }),
  prepareChannel: async () => {},
  token: async () => null,
};
