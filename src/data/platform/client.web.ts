/*
 * Names the web as the platform in the browser build.
 */
import type { clientPlatform as phone } from './client';

export const clientPlatform: typeof phone = () => 'web';
