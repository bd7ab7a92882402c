import { ActivityIndicator, StyleSheet } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useThemeColor } from '@/design';
import { CloseCorner } from '@/ui/media/CloseCorner';
import { FloatingStage } from '@/ui/media/FloatingStage';
import { useWayBack } from '@/ui/screen/useWayBack';

type Props = { progress: SharedValue<number>; onClose: () => void };

/** Stands in for an overlay whose code a slow network hasn't brought yet, and leads back to the tabs. */
export function OverlayOnItsWay({ progress, onClose }: Props) {
  const { surface, tertiaryLabel } = useThemeColor();
  useWayBack(onClose);

  return (
    <FloatingStage label="Загрузка" progress={progress} fill={surface} isModal>
      <ActivityIndicator size="large" color={tertiaryLabel} style={StyleSheet.absoluteFill} />
      <CloseCorner label="Закрыть" onPress={onClose} />
    </FloatingStage>
  );
}
