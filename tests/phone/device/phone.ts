import { tell } from './events';

type Answer = 'undetermined' | 'granted' | 'denied';
type Permissions = Record<'notifications' | 'microphone' | 'camera', Answer>;

const fresh = () => ({
  /** What the app has saved in the phone's secure storage. */
  vault: new Map<string, string>(),
  isOnline: true,
  permissions: {
    notifications: 'undetermined',
    microphone: 'undetermined',
    camera: 'undetermined',
  } as Permissions,
  /** The person's answers to Android's permission requests. */
  answers: { notifications: 'granted', microphone: 'granted', camera: 'granted' } as Permissions,
  /** Another app is using the camera and the microphone. */
  areDevicesTaken: false,
  /** The app's calls to the phone, oldest first: ['dismiss', id], ['openURL', url]… */
  nativeCalls: [] as [name: string, ...details: unknown[]][],
});

let hasScreenReader = false;

/** The phone itself. It outlives the app, which finds everything as it was after a restart. */
export const phone = {
  ...fresh(),
  /** Whether a screen reader is on. It can be turned on at any moment. */
  get hasScreenReader() {
    return hasScreenReader;
  },
  set hasScreenReader(isOn) {
    hasScreenReader = isOn;
    tell('AccessibilityInfo.screenReaderChanged', isOn);
  },
  /** A new phone, as every walk finds it. */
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
