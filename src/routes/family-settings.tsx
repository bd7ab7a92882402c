/*
 * Shows the family's settings at `/family-settings`, outside of the tabs.
 */
import { FamilySettingsScreen } from '@/features/settings/family/FamilySettingsScreen';

export default function FamilySettingsRoute() {
  return <FamilySettingsScreen />;
}
