/*
 * Lets a new member change their colour right on the welcome screen. A pick is saved through the
 * session, and the picker shows the session's value, so there is no local copy to keep in step or
 * to roll back when saving fails. The picker is disabled while a save runs, and an error takes the
 * place of the hint below it.
 */
import { StyleSheet, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { ENTRY_CANVAS, radius } from '@/design';
import { MemberColorPicker } from '@/ui/colorPicker/MemberColorPicker';
import { takenColorKeys } from '@/ui/colorPicker/takenColorKeys';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { NewsLine, StatusLine } from '@/ui/settings/form';
import { useAttempt } from '@/ui/useAttempt';

export function MyColor() {
  const { member, family, updateSelf } = useSession();
  const { busy, error, run } = useAttempt('Не удалось сменить цвет');
  if (!member) return null;

  const pick = (colorKey: number) => {
    // Tapping the current colour sends no request.
    if (colorKey !== member.colorKey) run(() => updateSelf({ colorKey }));
  };

  return (
    <View style={styles.block}>
      <ThemedText variant="eyebrow" accessibilityRole="header">
        ТВОЙ ЦВЕТ
      </ThemedText>
      <View style={styles.ground}>
        <MemberColorPicker
          value={member.colorKey}
          onChange={pick}
          takenBy={takenColorKeys(family, member.id)}
          disabled={busy}
        />
      </View>
      {error ? (
        <NewsLine danger>{error}</NewsLine>
      ) : (
        <StatusLine>По цвету все узнают твои записи. Цвета с буквой уже заняты</StatusLine>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { marginTop: 28, gap: 12 },
  // Opaque: otherwise the cells of the stage would show through the colours that are taken.
  ground: { backgroundColor: ENTRY_CANVAS, borderRadius: radius.group },
});
