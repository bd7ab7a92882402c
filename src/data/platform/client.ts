import type { ClientPlatform } from '@/contracts/values';

/** The platform that the app names in its requests. */
export const clientPlatform = (): ClientPlatform => 'android';
