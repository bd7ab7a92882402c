import type { ReactNode } from 'react';
import { AppearanceContext, useAppearance } from '@/design';
import { StageContext } from '@/ui/stage/EntryStageTheme';

/** The app's normal theme for cards and sheets. Controls are a shade lighter than the surface. */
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
