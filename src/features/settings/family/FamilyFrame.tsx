import type { ReactNode } from 'react';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SettingsFrame } from '../SettingsFrame';

type Props = { isSaving?: boolean; children: ReactNode };

/** Opened from the Family tab, and led back there. */
export const FamilyFrame = ({ isSaving = false, children }: Props) => (
  <SettingsFrame
    title="Настройки семьи"
    wayOut="/family"
    right={
      <ThemedText variant="subhead" accessibilityLiveRegion="polite">
        {isSaving && 'Сохраняю…'}
      </ThemedText>
    }
  >
    {children}
  </SettingsFrame>
);
