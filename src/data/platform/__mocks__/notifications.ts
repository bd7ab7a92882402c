import type { notifications as phone } from '../notifications';

/** A phone on which no notification was tapped. */
export const notifications: typeof phone = {
  showInForeground() {},
  addButton: async () => {},
  untaken: () => null,
  forget() {},
  onTap: () => () => {},
  dismiss() {},
  onNewToken: () => () => {},
};
