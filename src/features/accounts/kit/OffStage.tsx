import type { ReactNode } from 'react';
import { AppearanceContext, useAppearance } from '@/design';
import { StageContext } from '@/ui/stage/EntryStageTheme';

/** What lies on a card or a sheet is off the stage again, and a shade lighter than its ground. */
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
