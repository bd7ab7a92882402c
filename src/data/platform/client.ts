import type { ClientPlatform } from '@/contracts/values';

/** How this app introduces itself to the service. */
export const clientPlatform = (): ClientPlatform => 'android';
