/*
 * Shows the forgotten password screen at `/forgot-password`, without any parameters.
 */
import { ForgotPasswordScreen } from '@/features/accounts/signin/ForgotPasswordScreen';

export default function ForgotPasswordRoute() {
  return <ForgotPasswordScreen />;
}
