import { openAppSettings } from '../platform/appSettings';
import { rememberPushMember } from './deviceToken';

/** After a refusal: notifications are turned on as soon as the phone's settings allow them. */
export async function allowPushInSettings(memberId: string) {
  await rememberPushMember(memberId).catch(() => {});
  return openAppSettings();
}
