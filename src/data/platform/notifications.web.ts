import type { notifications as phone } from './notifications';

export type { NotificationTap } from './notifications';

/**
 * Browsers get no notifications from us, but a tap on one can be simulated in the console:
 * `dispatchEvent(new CustomEvent('notification-tap', { detail: { id: '1', data: { url: '/chat' } } }))`
 */
const TAP = 'notification-tap';

export const notifications: typeof phone = {
  showInForeground() {},
  addButton: async () => {},

  untaken: () => null,
  forget() {},
  onTap(listener) {
    const hear = (event: Event) => listener((event as CustomEvent).detail);
    window.addEventListener(TAP, hear);
    return () => window.removeEventListener(TAP, hear);
  },
  dismiss() {},

  onNewToken: () => () => {},
};
