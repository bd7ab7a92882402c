/*
 * Shows the app's entry screen for links at `/enter`.
 */
import { AppEnterScreen } from '@/features/accounts/links/AppEnterScreen';

export default function AppEnterRoute() {
  return <AppEnterScreen />;
}
