import { useLocalSearchParams } from 'expo-router';
import { EventCardScreen } from '@/features/calendar/card/EventCardScreen';

export default function EventCardRoute() {
  const { eventId, edit } = useLocalSearchParams();
  const id = typeof eventId === 'string' ? eventId : '';
  // A link may put another record on a card that is open already.
  return <EventCardScreen key={id} eventId={id} startsEditing={edit === '1'} />;
}
