import { useState } from 'react';
import { truncateUnits } from '@/contracts/chat/truncate';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useCreatePurchases } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { useTopInSight } from '@/ui/lists/ScrollPage';
import { useAttempt } from '@/ui/useAttempt';
import { addPurchases } from './addPurchases';
import { overlongPurchase, splitPurchaseInput } from './purchaseInput';

const QUOTED_LENGTH = 40;

/** What is typed into the field over the list, and what becomes of it. */
export function useAddPurchases() {
  const { member } = useSession();
  const { mutateAsync: create } = useCreatePurchases();
  const { run, busy, error, setError, typing } = useAttempt(CHECK_CONNECTION, {
    haptic: true,
    visible: useTopInSight(),
  });
  const [text, setText] = useState('');
  const [lock, setLock] = useState<boolean | null>(null);
  const [alreadyListed, setAlreadyListed] = useState<string[]>([]);
  const isLocked = lock ?? member?.defaultRecordVisibility === 'PRIVATE';

  const add = async (titles: string[]) => {
    setAlreadyListed([]);
    const visibility = isLocked ? 'PRIVATE' : 'FAMILY';
    const outcome = await addPurchases(titles, (batch) =>
      create({ items: batch.map((title) => ({ title, visibility })) }),
    );
    setText(outcome.left.join(', '));
    setAlreadyListed(outcome.alreadyListed);
    if (outcome.left.length > 0) throw outcome.error;
  };

  const submit = () => {
    const titles = splitPurchaseInput(text);
    if (titles.length === 0 || busy) return;
    const overlong = overlongPurchase(titles);
    if (overlong) {
      const quote = truncateUnits(overlong, QUOTED_LENGTH);
      return setError(`Слишком длинная позиция: «${quote}…» — сократи её`);
    }
    void run(() => add(titles));
  };

  return {
    text,
    // A field that is switched off would take the keyboard away between two purchases.
    type: (next: string) => !busy && typing(setText)(next),
    isLocked,
    setLock,
    isBusy: busy,
    submit,
    problem: error,
    alreadyListed,
  };
}
