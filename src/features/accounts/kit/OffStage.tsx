import type { ReactNode } from 'react';
import { AppearanceContext, useAppearance } from '@/design';
import { StageContext } from '@/ui/stage/EntryStageTheme';

/**
 * Restores the app's normal theme on cards and sheets above the dark stage. Controls are a shade
 * lighter than the sheet.
 */
export function OffStage({ children }: { children: ReactNode }) {
  const outside = useAppearance();
  const { surface, chevronFaint: raised } = outside.palette;
  const palette = { ...outside.palette, background: surface, surface: raised, track: raised };
  return (
    <AppearanceContext value={{ ...outside, palette }}>
      <StageContext value={false}>{children}</StageContext>
    </AppearanceContext>
  );
}
