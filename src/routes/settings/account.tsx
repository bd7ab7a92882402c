/*
 * Shows the account settings at `/settings/account`, without any parameters.
 */
import { AccountScreen } from '@/features/settings/account/AccountScreen';

export default function AccountRoute() {
  return <AccountScreen />;
}
