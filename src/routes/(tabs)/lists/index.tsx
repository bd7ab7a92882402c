/*
 * Shows the lists tab at `/lists`, where `/deeds` redirects, too.
 */
import { ListsScreen } from '@/features/lists/ListsScreen';

export default function ListsRoute() {
  return <ListsScreen />;
}
