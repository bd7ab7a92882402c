import { createQueryClient } from '@/data/cache/queryClient';

/** Of this start of the app. In a browser it is filled before anything is drawn. */
export const client = createQueryClient();
