import { useSession } from '@/data/session/SessionProvider';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { StatusLine } from '@/ui/settings/form';
import { AdultSettings } from './AdultSettings';
import { FamilyHeader } from './FamilyHeader';

export function FamilySettingsScreen() {
  const { member, family } = useSession();
  const isKnown = member !== null && family !== null;
  return (
    <ScreenFrame>
      {isKnown && member.role === 'ADULT' && (
        <AdultSettings key={family.id} family={family} adult={member} />
      )}
      {isKnown && member.role !== 'ADULT' && (
        <>
          <FamilyHeader />
          <StatusLine>
            Настройки семьи меняют взрослые участники — попроси взрослого в семье
          </StatusLine>
        </>
      )}
    </ScreenFrame>
  );
}
