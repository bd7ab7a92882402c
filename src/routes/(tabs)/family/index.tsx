/*
 * Shows the family tab at `/family`; the route passes no parameters.
 */
import { FamilyScreen } from '@/features/family/FamilyScreen';

export default function FamilyRoute() {
  return <FamilyScreen />;
}
