import { openAppSettings } from '@/data/platform/appSettings';
import { showActionToast } from '@/data/stores/actionToast';

/** To the only place where a refusal can be taken back. */
export async function openSettings(open = openAppSettings) {
  const way = await open();
  if (way) showActionToast({ text: way });
}
