/*
 * Shown in the camera's place while it may not be used. A null permission draws a spinner, because
 * the phone has not answered yet. Any answer brings a button for choosing an existing photo, so a
 * refusal does not block sending one, and beside it either the request or, after a final refusal,
 * the way to the settings. It keeps no state: the caller passes the permission in, and a new value
 * redraws the hint and the buttons.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { CameraIcon } from '@/design/icons';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { openSettings } from '../../openSettings';
import { Button } from '../../primitives/Button';
import { ThemedText } from '../../primitives/ThemedText';
import { typesetSmall } from '../../typeset';
import { CloseCorner } from '../CloseCorner';
import type { CameraPermissionState } from './useCameraPermission';

type Props = {
  permission: CameraPermissionState | null;
  onAsk: () => void;
  onImport: () => void;
  onClose: () => void;
};

export function PermissionView({ permission, onAsk, onImport, onClose }: Props) {
  const palette = useThemeColor();
  // Only "denied" changes the words and the second button. Null and "unknown" share the inviting
  // hint, so the text stays the same when the answer is "unknown".
  const isDenied = permission === 'denied';

  return (
    <View style={styles.view}>
      <CameraIcon size={40} color={palette.label} />
      <ReadFirst variant="heading" accessibilityRole="header">
        Нужна камера
      </ReadFirst>
      <ThemedText style={[styles.hint, { color: palette.secondaryLabel }]}>
        {typesetSmall(
          isDenied
            ? 'Доступ к камере закрыт — разреши его в настройках приложения'
            : 'Сними документ, доску или план — Тамиро прочитает фото и предложит запись',
        )}
      </ThemedText>
      <View style={styles.buttons}>
        {permission === null ? (
          <ActivityIndicator color={palette.secondaryLabel} />
        ) : (
          <>
            <Button title="Выбрать фото" variant="soft" onPress={onImport} />
            {isDenied ? (
              <Button title="Открыть настройки" onPress={() => openSettings()} />
            ) : (
              <Button title="Разрешить камеру" onPress={onAsk} />
            )}
          </>
        )}
      </View>
      <CloseCorner label="Закрыть камеру" onPress={onClose} />
    </View>
  );
}

/**
 * The bottom padding overrides the general one on that side, which moves the centred content up by
 * half the difference between the two.
 */
const styles = StyleSheet.create({
  /** A little above the middle: two lines about a failed import must fit under the buttons. */
  view: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: spacing.lg,
    paddingBottom: 80,
  },
  hint: { textAlign: 'center' },
  /** As high as its two buttons from the start, so that nothing jumps when they appear. */
  buttons: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    minHeight: 112,
    gap: spacing.sm,
    marginTop: 12,
  },
});
