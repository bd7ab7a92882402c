import { useConnectivity } from '@/data/offline/connectivity';
import { useSpoken } from '@/ui/spoken/useSpoken';

/** The banner gives way to each toast and comes back; whoever listens hears of it once. */
export function OfflineNews() {
  const { reach } = useConnectivity();
  useSpoken(reach === 'online' ? null : 'Нет связи');
  return null;
}
