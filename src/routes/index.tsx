export { Index as default } from '@/features/accounts/signin/Index';
