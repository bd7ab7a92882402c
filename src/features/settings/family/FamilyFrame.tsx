import type { ReactNode } from 'react';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { SettingsFrame } from '../SettingsFrame';

type Props = { isSaving?: boolean; children: ReactNode };

/** The family's settings belong to the Family tab, so the back button leads there. */
export const FamilyFrame = ({ isSaving = false, children }: Props) => (
  <SettingsFrame
    title="Настройки семьи"
    wayOut="/family"
    right={isSaving && <SpokenText variant="subhead">Сохраняю…</SpokenText>}
  >
    {children}
  </SettingsFrame>
);
