import { openAppSettings } from '../platform/appSettings';
import { rememberPushMember } from './deviceToken';

/** For whoever has refused: notifications are on as soon as the phone's settings allow them. */
export async function allowPushInSettings(memberId: string) {
  await rememberPushMember(memberId).catch(() => {});
  return openAppSettings();
}
