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

/** In place of an overlay that isn't there: it leads back to the tabs all the same. */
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

/** A slow network hasn't brought its code yet. */
export function OverlayOnItsWay(overlay: Props) {
  const { tertiaryLabel } = useThemeColor();
  return (
    <OverlaySubstitute label="Загрузка" {...overlay}>
      <ActivityIndicator size="large" color={tertiaryLabel} style={StyleSheet.absoluteFill} />
    </OverlaySubstitute>
  );
}

/** Around an overlay: when it can't be drawn, the tabs beneath go on. */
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
