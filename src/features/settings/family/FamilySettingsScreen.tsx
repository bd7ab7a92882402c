/*
 * Picks what the signed-in member may see: adults get the editable settings, other roles a line
 * asking them to turn to an adult, and an empty frame stands in until both member and family are
 * there.
 */
import { useSession } from '@/data/session/SessionProvider';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { StatusLine } from '@/ui/settings/form';
import { AdultSettings } from './AdultSettings';
import { FamilyFrame } from './FamilyFrame';

export function FamilySettingsScreen() {
  const { member, family } = useSession();
  if (!member || !family) return <ScreenFrame>{null}</ScreenFrame>;
  if (member.role === 'ADULT') {
    // The key remounts the settings when the family changes, so local state from one family can't
    // carry over to another.
    return <AdultSettings key={family.id} family={family} adult={member} />;
  }
  return (
    <FamilyFrame>
      <StatusLine>Настройки семьи меняют взрослые участники — попроси взрослого в семье</StatusLine>
    </FamilyFrame>
  );
}
