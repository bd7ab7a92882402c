import { useSharedValue } from 'react-native-reanimated';
import { TabsLayout } from '@/shell/TabsLayout';

/** Joins the tabs with what captures new records over them: nothing so far. */
export default function TabsRoute() {
  const closed = useSharedValue(0);
  return <TabsLayout Dock={NoDock} capture={{ active: false, voice: closed, composer: closed }} />;
}

const NoDock = () => null;
