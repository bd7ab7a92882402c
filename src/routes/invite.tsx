/*
 * Shows the invitation screen at `/invite`; the route passes no parameters.
 */
import { InviteScreen } from '@/features/accounts/invite/InviteScreen';

export default function InviteRoute() {
  return <InviteScreen />;
}
