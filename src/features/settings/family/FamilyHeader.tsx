/*
 * Family settings header whose text element stays mounted while nothing is being saved, so the
 * polite live region sees its content change instead of appearing together with it.
 */
import { ThemedText } from '@/ui/primitives/ThemedText';
import { goBackOr } from '@/ui/screen/goBackOr';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';

export const FamilyHeader = ({ isSaving = false }: { isSaving?: boolean }) => (
  <ScreenHeader
    title="Настройки семьи"
    onBack={() => goBackOr('/family')}
    right={
      <ThemedText variant="subhead" accessibilityLiveRegion="polite">
        {isSaving && 'Сохраняю…'}
      </ThemedText>
    }
  />
);
