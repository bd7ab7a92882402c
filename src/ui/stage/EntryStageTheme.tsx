import { createContext, type ReactNode, use } from 'react';
import { AppearanceContext, useAppearance } from '@/design';
import { stagePalette } from './stagePalette';

export const StageContext = createContext(false);

/** The same pieces look different on the stage and on an ordinary page. */
export const useEntryStage = () => use(StageContext);

export function EntryStageTheme({ children }: { children: ReactNode }) {
  // What the member chose about motion holds here too.
  const outside = useAppearance();
  return (
    <AppearanceContext value={{ ...outside, scheme: 'dark', palette: stagePalette }}>
      <StageContext value>{children}</StageContext>
    </AppearanceContext>
  );
}
