/*
 * Shows the screen for creating a family at `/create-family`.
 */
import { CreateFamilyScreen } from '@/features/accounts/create/CreateFamilyScreen';

export default function CreateFamilyRoute() {
  return <CreateFamilyScreen />;
}
