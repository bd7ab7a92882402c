import { useRef, useState } from 'react';
import { truncateUnits } from '@/contracts/chat/truncate';
import type { CreatePurchaseRequest } from '@/contracts/lists';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useCreatePurchases } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { createStore, useStore } from '@/data/stores/createStore';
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
  // A store: the second tap on the button comes before the field is drawn empty.
  const [field] = useState(() => createStore(''));
  const [lock, setLock] = useState<boolean | null>(null);
  const [alreadyListed, setAlreadyListed] = useState<string[]>([]);
  const isLocked = lock ?? member?.defaultRecordVisibility === 'PRIVATE';
  /** On its way to the list while the next one is being typed. */
  const queue = useRef<CreatePurchaseRequest[]>([]);

  const send = async (items: CreatePurchaseRequest[]) => {
    const { results } = await create({ items });
    const known = results.filter((one) => one.alreadyListed).map(({ title }) => title);
    setAlreadyListed((before) => [...before, ...known]);
  };

  const add = async () => {
    try {
      await addPurchases(queue.current, send);
    } catch (failure) {
      const refused = queue.current.splice(0).map(({ title }) => title);
      field.set([...refused, field.get()].filter(Boolean).join(', '));
      throw failure;
    }
  };

  const submit = () => {
    const titles = splitPurchaseInput(field.get());
    if (titles.length === 0) return;
    const overlong = overlongPurchase(titles);
    if (overlong) {
      const quote = truncateUnits(overlong, QUOTED_LENGTH);
      return setError(`Слишком длинная позиция: «${quote}…» — сократи её`);
    }
    const isUnderWay = queue.current.length > 0;
    const visibility = isLocked ? 'PRIVATE' : 'FAMILY';
    queue.current.push(...titles.map((title) => ({ title, visibility }) as const));
    field.set('');
    setAlreadyListed([]);
    if (!isUnderWay) void run(add);
  };

  return {
    text: useStore(field),
    type: typing(field.set),
    isLocked,
    setLock,
    isBusy: busy,
    submit,
    problem: error,
    alreadyListed,
  };
}
