export { capitalize } from '@/contracts/rules/capitalize';
