export { capitalize } from '@/contracts';
