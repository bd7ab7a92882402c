/*
 * Shows the card of the member whose id is in the path.
 */
import { useLocalSearchParams } from 'expo-router';
import { MemberCardScreen } from '@/features/family/member/MemberCardScreen';

export default function MemberCardRoute() {
  const { memberId } = useLocalSearchParams<{ memberId: string }>();
  // The `key` resets the card's state when the id changes.
  return <MemberCardScreen key={memberId} memberId={memberId} />;
}
