/*
 * Shows the screen for resetting a password at `/reset`.
 */
import { ResetPasswordScreen } from '@/features/accounts/links/ResetPasswordScreen';

export default function ResetPasswordRoute() {
  return <ResetPasswordScreen />;
}
