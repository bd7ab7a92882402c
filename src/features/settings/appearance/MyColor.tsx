import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { MemberColorPicker } from '@/ui/colorPicker/MemberColorPicker';
import { takenColorKeys } from '@/ui/colorPicker/takenColorKeys';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { StatusLine } from '@/ui/settings/form';
import { useSave } from '../useSave';
import { Block } from './Block';

/** The one choice here that the whole family sees. */
export function MyColor({ member: { id, colorKey } }: { member: FamilyMember }) {
  const { family } = useSession();
  const { busy, error, save } = useSave('Не удалось изменить цвет, попробуй ещё раз');
  return (
    <Block label="МОЙ ЦВЕТ В СЕМЬЕ" index={4}>
      <View style={busy && styles.busy}>
        <MemberColorPicker
          value={colorKey}
          onChange={(picked) => picked !== colorKey && save({ colorKey: picked })}
          takenBy={takenColorKeys(family, id)}
          disabled={busy}
        />
      </View>
      {error ? (
        <ErrorLine>{error}</ErrorLine>
      ) : (
        <StatusLine>Цвета с буквой уже заняты — у каждого в семье свой</StatusLine>
      )}
    </Block>
  );
}

const styles = StyleSheet.create({ busy: { opacity: 0.5 } });
