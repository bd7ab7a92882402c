import { createContext, type ReactNode, use } from 'react';
import { AppearanceContext, useAppearance } from '@/design';
import { stagePalette } from './stagePalette';

export const StageContext = createContext(false);

/** Whether a component is on the entry stage, where some look different. */
export const useEntryStage = () => use(StageContext);

export function EntryStageTheme({ children }: { children: ReactNode }) {
  // The member's choice about motion applies here, too.
  const outside = useAppearance();
  return (
    <AppearanceContext value={{ ...outside, scheme: 'dark', palette: stagePalette }}>
      <StageContext value>{children}</StageContext>
    </AppearanceContext>
  );
}
