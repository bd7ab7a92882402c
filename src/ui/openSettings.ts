import { openAppSettings } from '@/data/platform/appSettings';
import { showActionToast } from '@/data/stores/actionToast';

/** Opens the app's settings, the only place to allow a permission that was refused. */
export async function openSettings(open = openAppSettings) {
  const way = await open();
  if (way) showActionToast({ text: way });
}
