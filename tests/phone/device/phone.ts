import { tell } from './events';

type Answer = 'undetermined' | 'granted' | 'denied';
type Permissions = Record<'notifications' | 'microphone' | 'camera', Answer>;

const fresh = () => ({
  /** What the app has put into the phone's safe. */
  vault: new Map<string, string>(),
  isOnline: true,
  permissions: {
    notifications: 'undetermined',
    microphone: 'undetermined',
    camera: 'undetermined',
  } as Permissions,
  /** What the person says when Android asks. */
  answers: { notifications: 'granted', microphone: 'granted', camera: 'granted' } as Permissions,
  /** Another app has taken the camera and the microphone. */
  areDevicesTaken: false,
  /** What the app had the phone do, oldest first: ['dismiss', id], ['openURL', url]… */
  nativeCalls: [] as [name: string, ...details: unknown[]][],
});

let hasScreenReader = false;

/** The phone itself. It outlives the app: closed and started again, the app finds it as it was. */
export const phone = {
  ...fresh(),
  /** Whether somebody listens to the screen. It can be turned on at any moment. */
  get hasScreenReader() {
    return hasScreenReader;
  },
  set hasScreenReader(isOn) {
    hasScreenReader = isOn;
    tell('AccessibilityInfo.screenReaderChanged', isOn);
  },
  /** Out of the box, as every walk finds it. */
  reset: () => void Object.assign(phone, fresh(), { hasScreenReader: false }),
  does: (name: string, ...details: unknown[]) => void phone.nativeCalls.push([name, ...details]),
  nativeCallsOf: (name: string) => phone.nativeCalls.filter(([its]) => its === name),
};

export const permission = (kind: keyof Permissions) => ({
  status: phone.permissions[kind],
  granted: phone.permissions[kind] === 'granted',
  canAskAgain: true,
  expires: 'never',
});

/** Android asks once, and remembers the answer. */
export async function askPermission(kind: keyof Permissions) {
  phone.does('ask', kind);
  if (phone.permissions[kind] !== 'granted') phone.permissions[kind] = phone.answers[kind];
  return permission(kind);
}
