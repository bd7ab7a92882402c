/*
 * Shows the onboarding at `/onboarding`, part of the first script.
 */
import { OnboardingScreen } from '@/features/onboarding/OnboardingScreen';

export default function OnboardingRoute() {
  return <OnboardingScreen />;
}
