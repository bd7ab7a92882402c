/*
 * Shows the sign-in by email at `/login`, without any parameters.
 */
import { EmailLoginScreen } from '@/features/accounts/signin/EmailLoginScreen';

export default function EmailLoginRoute() {
  return <EmailLoginScreen />;
}
