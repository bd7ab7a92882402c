import { SayDock } from '@/features/capture/dock/SayDock';
import { CaptureProvider } from '@/features/capture/host/CaptureProvider';
import { TabsLayout } from '@/shell/TabsLayout';
import { useCapture } from '@/ui/capture';

/** The tabs, with the composer, voice recorder and camera that open over them. */
export default function TabsRoute() {
  return (
    <CaptureProvider>
      <Tabs />
    </CaptureProvider>
  );
}

function Tabs() {
  return <TabsLayout Dock={SayDock} capture={useCapture()} />;
}
