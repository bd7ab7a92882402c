import { useRef, useState } from 'react';
import { truncateUnits } from '@/contracts/chat/truncate';
import { deedsCommandErrorMessage, useCreatePurchases } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { haptics } from '@/ui/primitives/haptics';
import { addPurchases } from './addPurchases';
import { overlongPurchase, splitPurchaseInput } from './purchaseInput';
import { useToastIfUnseen } from './useToastIfUnseen';

const QUOTED_LENGTH = 40;

/** What is typed into the field over the list, and what becomes of it. */
export function useAddPurchases() {
  const { member } = useSession();
  const { mutateAsync: create } = useCreatePurchases();
  const toastIfUnseen = useToastIfUnseen();
  const [text, setText] = useState('');
  const [lock, setLock] = useState<boolean | null>(null);
  const [problem, setProblem] = useState<string | null>(null);
  const [alreadyListed, setAlreadyListed] = useState<string[]>([]);
  const [isBusy, setBusy] = useState(false);
  // Two taps can come before the first redraw.
  const isAdding = useRef(false);
  const isLocked = lock ?? member?.defaultRecordVisibility === 'PRIVATE';

  const type = (next: string) => {
    // A field that is switched off would take the keyboard away between two purchases.
    if (isAdding.current) return;
    setText(next);
    setProblem(null);
  };

  const submit = async () => {
    const titles = splitPurchaseInput(text);
    if (titles.length === 0 || isAdding.current) return;
    const overlong = overlongPurchase(titles);
    if (overlong) {
      const quote = truncateUnits(overlong, QUOTED_LENGTH);
      return setProblem(`Слишком длинная позиция: «${quote}…» — сократи её`);
    }

    isAdding.current = true;
    setBusy(true);
    setProblem(null);
    setAlreadyListed([]);
    const visibility = isLocked ? 'PRIVATE' : 'FAMILY';
    const outcome = await addPurchases(titles, (batch) =>
      create({ items: batch.map((title) => ({ title, visibility })) }),
    );
    isAdding.current = false;
    setBusy(false);
    setText(outcome.left.join(', '));
    setAlreadyListed(outcome.alreadyListed);
    setProblem(deedsCommandErrorMessage(outcome.error));
    if (outcome.left.length > 0) toastIfUnseen('Не всё попало в покупки', outcome.error);
    else haptics.success();
  };

  return { text, type, isLocked, setLock, isBusy, submit, problem, alreadyListed };
}
