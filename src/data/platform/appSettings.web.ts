import type { openAppSettings as phone } from './appSettings';

/** No page may open the browser's settings: it can only point the way. */
export const openAppSettings: typeof phone = async () =>
  'Разреши доступ в настройках сайта — слева от адреса';
