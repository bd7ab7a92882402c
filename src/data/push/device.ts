import { api } from '../api';
import { ApiError, isDuplicateError, isUnauthorizedError } from '../api/errors';
import { requireToken } from '../api/tokenStore';
import { noteRequestFailed } from '../offline/connectivity';
import { pushDevice } from '../platform/pushDevice';
import {
  clearStoredNativePushToken,
  forgetNativePush,
  rememberNativePushToken,
  storedNativePushToken,
  storedPushMember,
} from './deviceToken';
import {
  NATIVE_PERMISSION_DENIED_MESSAGE,
  NATIVE_PUSH_UNCONFIGURED_MESSAGE,
  NATIVE_TOKEN_TAKEN_MESSAGE,
} from './texts';

/** "denied": refused, and the system won't ask again. "unsupported": a build without push keys. */
export type PushState = 'on' | 'off' | 'denied' | 'unsupported';

export const appPushRuntime = () => 'native' as const;

const storedOrNone = () => storedNativePushToken().catch(() => null);

// Registering, unregistering and checking all use the same token, so they run one at a time.
let lastTask: Promise<unknown> = Promise.resolve();

function inNativeQueue<Result>(task: () => Promise<Result>): Promise<Result> {
  const result = lastTask.then(task);
  lastTask = result.catch(() => {});
  return result;
}

async function obtainNativePushToken(): Promise<string> {
  await pushDevice.prepareChannel();
  const { granted } = await pushDevice.permission();
  if (!granted && !(await pushDevice.askPermission()).granted) {
    throw new Error(NATIVE_PERMISSION_DENIED_MESSAGE);
  }
  const token = await pushDevice.token().catch(() => null);
  if (typeof token !== 'string' || !token) throw new Error(NATIVE_PUSH_UNCONFIGURED_MESSAGE);
  return token;
}

const register = (session: string, token: string) =>
  api.pushDeviceRegister(session, { token, platform: 'android' });

const unregister = async (token: string) =>
  api.pushDeviceUnregister(await requireToken(), { token });

/** Resolves to whether the service has confirmed it. */
const unregisterNativeDevice = (token: string) =>
  unregister(token).then(
    () => true,
    () => false,
  );

/** If the session is over, the service has already unregistered the phone. */
const unregisterOrDeadSession = (token: string) =>
  unregister(token).catch((error) => {
    if (!isUnauthorizedError(error)) throw error;
  });

export const enableAppPush = (memberId: string) =>
  inNativeQueue(async () => {
    const session = await requireToken();
    const token = await obtainNativePushToken();
    // Stored first: if the app is closed now, the next start finishes the registration.
    await rememberNativePushToken(token, memberId);
    try {
      await register(session, token);
    } catch (error) {
      const refusal = refusalText(error);
      if (refusal || (await unregisterNativeDevice(token))) await forgetNativePush();
      throw refusal ? new Error(refusal) : error;
    }
  });

function refusalText(error: unknown): string | null {
  if (isDuplicateError(error)) return NATIVE_TOKEN_TAKEN_MESSAGE;
  const isSwitchedOff = error instanceof ApiError && error.status === 503;
  return isSwitchedOff ? NATIVE_PUSH_UNCONFIGURED_MESSAGE : null;
}

export const disableAppPush = () =>
  inNativeQueue(async () => {
    const stored = await storedNativePushToken();
    const { granted } = await pushDevice.permission();
    const current = granted ? await obtainNativePushToken().catch(() => stored) : stored;
    for (const token of new Set([stored, current])) {
      if (token) await unregisterOrDeadSession(token);
    }
    await forgetNativePush();
  });

/** The state of the switch. Also brings the registration in line with the phone's settings. */
export const resolveAppPushState = async (memberId: string): Promise<PushState> =>
  pushDevice.isConfigured() ? inNativeQueue(() => resolveState(memberId)) : 'unsupported';

async function resolveState(memberId: string, newToken?: string): Promise<PushState> {
  const permission = await pushDevice.permission().catch(() => null);
  if (!permission) return 'off';
  const stored = await storedOrNone();
  if (!permission.granted) {
    // The member stays stored, so notifications return as soon as Android allows them.
    if (stored) await unregisterOrDeadSession(stored).then(clearStoredNativePushToken, () => {});
    return permission.canAskAgain ? 'off' : 'denied';
  }
  // Older versions of the app stored only the token.
  const wantedBy = (await storedPushMember().catch(() => null)) ?? (stored && memberId);
  return wantedBy === memberId ? heal(memberId, stored, newToken) : 'off';
}

/** The last registration failed, so the service may not know this phone. */
let hasFailed = false;

/** The phone's token changes now and then: the new one is registered before the old is removed. */
async function heal(memberId: string, stored: string | null, newToken?: string) {
  try {
    // Read before the push token: until the phone has found that, somebody else may have signed in.
    const session = await requireToken();
    const token = newToken ?? (await obtainNativePushToken());
    await register(session, token);
    hasFailed = false;
    // The old token stays stored until the service has removed it.
    if (stored && token !== stored && !(await unregisterNativeDevice(stored))) return 'on';
    await rememberNativePushToken(token, memberId);
    return 'on';
  } catch (error) {
    noteRequestFailed(error);
    hasFailed = true;
    if (!isDuplicateError(error)) return 'on';
    await forgetNativePush();
    return 'off';
  }
}

/**
 * Called after sign-in, at startup, when the app returns to the foreground, and when the phone gets
 * a new push token. Never rejects.
 */
export async function syncNativeDevice(memberId: string, newToken?: string): Promise<void> {
  if (!pushDevice.isConfigured()) return;
  await inNativeQueue(async () => {
    if (newToken && !hasFailed && newToken === (await storedOrNone())) return;
    await resolveState(memberId, newToken);
  }).catch(() => {});
}

/** The next member must not get this one's reminders, nor their own unasked. Never rejects. */
export async function releaseNativeDeviceOnAccountSwitch({
  previousSessionToken,
  nextMemberId,
}: {
  previousSessionToken: string | null;
  nextMemberId: string;
}): Promise<void> {
  const release = async () => {
    if ((await storedPushMember()) === nextMemberId) return;
    const stored = await storedOrNone();
    if (stored && previousSessionToken) {
      await api.pushDeviceUnregister(previousSessionToken, { token: stored }).catch(() => {});
    }
    await forgetNativePush();
  };
  // Without a previous session the sign-in needn't wait until the phone has found its token.
  await (previousSessionToken ? inNativeQueue(release) : release()).catch(() => {});
}
