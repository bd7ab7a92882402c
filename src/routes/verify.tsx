/*
 * Shows the screen for verifying an email at `/verify`.
 */
import { VerifyEmailScreen } from '@/features/accounts/links/VerifyEmailScreen';

export default function VerifyEmailRoute() {
  return <VerifyEmailScreen />;
}
