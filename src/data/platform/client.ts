import type { ClientPlatform } from '@/contracts';

/** How this app introduces itself to the service. */
export const clientPlatform = (): ClientPlatform => 'android';
