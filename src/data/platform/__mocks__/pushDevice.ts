import type { pushDevice as phone } from '../pushDevice';

/** A phone whose owner allows notifications. Tests change it through `device`. */
export const device = { configured: true, granted: true, canAskAgain: true, token: 'token-1' };

const permission = async () => ({ granted: device.granted, canAskAgain: device.canAskAgain });

export const pushDevice: typeof phone = {
  isConfigured: () => device.configured,
  permission,
  askPermission: permission,
  prepareChannel: async () => {},
  token: async () => device.token,
};
