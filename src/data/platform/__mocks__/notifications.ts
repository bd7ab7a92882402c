import type { notifications as phone } from '../notifications';

/** A phone on which nobody has pressed a notification. */
export const notifications: typeof phone = {
  showInForeground() {},
  addButton: async () => {},
  untaken: () => null,
  forget() {},
  onTap: () => () => {},
  dismiss() {},
  onNewToken: () => () => {},
};
