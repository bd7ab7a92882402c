import type { ReactNode } from 'react';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { SettingsFrame } from '../SettingsFrame';

type Props = { isSaving?: boolean; children: ReactNode };

/** Opened from the Family tab, and led back there. */
export const FamilyFrame = ({ isSaving = false, children }: Props) => (
  <SettingsFrame
    title="Настройки семьи"
    wayOut="/family"
    right={isSaving && <SpokenText variant="subhead">Сохраняю…</SpokenText>}
  >
    {children}
  </SettingsFrame>
);
