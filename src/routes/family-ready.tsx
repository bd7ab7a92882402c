/*
 * Shows the screen at `/family-ready`; the route passes no parameters.
 */
import { FamilyReadyScreen } from '@/features/accounts/create/familyReady/FamilyReadyScreen';

export default function FamilyReadyRoute() {
  return <FamilyReadyScreen />;
}
