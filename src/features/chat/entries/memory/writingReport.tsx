import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useStableCallback } from '@/ui/useStableCallback';

type Report = (id: string, state: 'writing' | 'off' | 'done') => void;

const WritingContext = createContext<{ report: Report; written: Set<string> } | null>(null);

/** Reports to the chat's header what the memory entries below are doing. */
export function WritingReportProvider(props: { report: Report; children: ReactNode }) {
  const { report, children } = props;
  const [written] = useState(() => new Set<string>());
  return <WritingContext value={{ report, written }}>{children}</WritingContext>;
}

/** For the screen: whether any entry is writing. `onDone` is called when one has finished. */
export function useWritingState(onDone: () => void) {
  const [ids, setIds] = useState<readonly string[]>([]);

  const report: Report = useStableCallback((id, state) => {
    if (state === 'done') onDone();
    const isWriting = state === 'writing';
    setIds((before) => {
      if (before.includes(id) === isWriting) return before;
      return isWriting ? [...before, id] : before.filter((one) => one !== id);
    });
  });

  return { writing: ids.length > 0, report };
}

/** The list mounts an entry each time it scrolls into view, but the animation plays only once. */
export function useWasWritten(id: string) {
  const screen = use(WritingContext);
  return useState(() => screen?.written.has(id) ?? false)[0];
}

/** For the entry: reports its progress. */
export function useReportWriting(id: string, isWriting: boolean, isDone: boolean) {
  const screen = use(WritingContext);

  useEffect(() => {
    if (!isWriting) return;
    screen?.report(id, 'writing');
    return () => screen?.report(id, 'off');
  }, [screen, id, isWriting]);

  useEffect(() => {
    if (!isDone || !screen || screen.written.has(id)) return;
    screen.written.add(id);
    screen.report(id, 'done');
  }, [screen, id, isDone]);
}
