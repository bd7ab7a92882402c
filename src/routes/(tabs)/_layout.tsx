import { SayDock } from '@/features/capture/dock/SayDock';
import { CaptureProvider } from '@/features/capture/host/CaptureProvider';
import { TabsLayout } from '@/shell/TabsLayout';
import { useCapture } from '@/ui/capture';

/** Joins the tabs with what captures new records over them. */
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
