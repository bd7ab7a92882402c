import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { reportError } from '@/data/errors/reporting';
import { useThemeColor } from '@/design';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { CloseCorner } from '@/ui/media/CloseCorner';
import { FloatingStage } from '@/ui/media/FloatingStage';
import { useWayBack } from '@/ui/screen/useWayBack';
import { BrokenState } from '@/ui/states/BrokenState';

type Props = { progress: SharedValue<number>; onClose: () => void };

/** Replaces an overlay that can't be rendered. It can be closed all the same. */
function OverlaySubstitute({
  label,
  progress,
  onClose,
  children,
}: Props & { label: string; children: ReactNode }) {
  const { surface } = useThemeColor();
  useWayBack(onClose);

  return (
    <FloatingStage label={label} progress={progress} fill={surface}>
      {children}
      <CloseCorner label="Закрыть" onPress={onClose} />
    </FloatingStage>
  );
}

/** Shown while the overlay's code is loading on a slow network. */
export function OverlayOnItsWay(overlay: Props) {
  const { tertiaryLabel } = useThemeColor();
  return (
    <OverlaySubstitute label="Загрузка" {...overlay}>
      <ActivityIndicator size="large" color={tertiaryLabel} style={StyleSheet.absoluteFill} />
    </OverlaySubstitute>
  );
}

/** An error boundary for an overlay: if it fails to render, the tabs below still work. */
export const OverlayBoundary = ({ children, ...overlay }: Props & { children: ReactNode }) => (
  <FailureBoundary
    onFailure={(error) => reportError(error, 'overlay')}
    instead={(retry) => (
      <OverlaySubstitute label="Не получилось показать" {...overlay}>
        <BrokenState onRetry={retry} />
      </OverlaySubstitute>
    )}
  >
    {children}
  </FailureBoundary>
);
