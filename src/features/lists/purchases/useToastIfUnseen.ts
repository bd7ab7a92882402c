import { isUnauthorizedError } from '@/data/api/errors';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { useScrollPage } from '@/ui/lists/ScrollPage';
import { useInFront } from '@/ui/screen/useInFront';

/** About where the section begins, under the title and the tabs. */
const HEAD_HEIGHT = 120;

/** Trouble is told at the top of the section. Whoever has scrolled on, or left, gets a toast too. */
export function useToastIfUnseen() {
  const { scrolled } = useScrollPage();
  const isInFront = useInFront();

  return (what: string, error: unknown) => {
    const isSeen = isInFront.current && scrolled.get() <= HEAD_HEIGHT;
    if (!isSeen && !isUnauthorizedError(error)) tellUnsaved(what, error);
  };
}
