import { useConnectivity } from '@/data/offline/connectivity';
import { useSpoken } from '@/ui/spoken/useSpoken';

/** Announces the outage once. The banner itself remounts after each toast. */
export function OfflineNews() {
  const { reach } = useConnectivity();
  useSpoken(reach === 'online' ? null : 'Нет связи');
  return null;
}
