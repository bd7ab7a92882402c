import type { openAppSettings as phone } from './appSettings';

/** A web page can't open the browser's settings. */
export const openAppSettings: typeof phone = async () =>
  'Разреши доступ в настройках сайта — слева от адреса';
