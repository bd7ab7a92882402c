import { useEffect, useRef, useState } from 'react';
import { truncateUnits } from '@/contracts/chat/truncate';
import type { CreatePurchaseRequest } from '@/contracts/lists';
import { readPrivacy } from '@/contracts/rules/phrase/secret/onlyForMe';
import { purchaseItems } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useCreatePurchases } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { useStore } from '@/data/stores/createStore';
import { draftAt } from '@/data/stores/drafts';
import { useTopInSight } from '@/ui/lists/ScrollPage';
import { say } from '@/ui/spoken/say';
import { useAttempt } from '@/ui/useAttempt';
import { addPurchases } from './addPurchases';
import { overlongPurchase } from './overlongPurchase';

const QUOTED_LENGTH = 40;

type Field = {
  text: string;
  /** If null, the member's default applies. It holds for everything that is written in one go. */
  lock: boolean | null;
  /** The time of the first letter. */
  since: number;
};
const EMPTY: Field = { text: '', lock: null, since: 0 };

/** The field above the list, and the purchases that are being sent from it. */
export function useAddPurchases() {
  const { member, family } = useSession();
  const { mutateAsync: create } = useCreatePurchases();
  const { run, busy, error, setError, typing } = useAttempt(CHECK_CONNECTION, {
    haptic: true,
    visible: useTopInSight(),
  });
  // A store, because a second tap on the button can come before the field is rendered empty.
  const [field] = useState(() => draftAt('purchase', EMPTY));
  const { text, lock } = useStore(field);
  const change = (next: Partial<Field>) => field.set({ ...field.get(), ...next });
  const [alreadyListed, setAlreadyListed] = useState<string[]>([]);
  const isLocked = lock ?? member?.defaultRecordVisibility === 'PRIVATE';
  /** Being sent while the next purchase is being typed. */
  const queue = useRef<CreatePurchaseRequest[]>([]);

  const send = async (items: CreatePurchaseRequest[]) => {
    const { results } = await create({ items, since: field.get().since });
    const known = results.filter((one) => one.alreadyListed).map(({ title }) => title);
    setAlreadyListed((before) => [...before, ...known]);
    // The field is empty again, which Android's screen reader announces as deleted text.
    if (known.length < results.length) say('Добавлено');
  };

  const add = async () => {
    try {
      await addPurchases(queue.current, send);
    } catch (failure) {
      const refused = queue.current.splice(0);
      const titles = refused.map(({ title }) => title);
      change({ text: [...titles, field.get().text].filter(Boolean).join(', ') });
      // Private purchases must not return as public ones.
      if (refused.some(({ visibility }) => visibility === 'PRIVATE')) change({ lock: true });
      throw failure;
    }
  };

  // After a remount, an empty field starts with the defaults.
  useEffect(
    () => () => {
      if (field.get().text === '') field.set(EMPTY);
    },
    [field],
  );

  const submit = () => {
    const { text: list, isPrivate } = readPrivacy(field.get().text, family?.members);
    const titles = purchaseItems(list, family?.members);
    if (titles.length === 0) return;
    const overlong = overlongPurchase(titles);
    if (overlong) {
      const quote = truncateUnits(overlong, QUOTED_LENGTH);
      return setError(`Слишком длинная позиция: «${quote}…» — сократи её`);
    }
    const isUnderWay = queue.current.length > 0;
    const visibility = isLocked || isPrivate ? 'PRIVATE' : 'FAMILY';
    queue.current.push(...titles.map((title) => ({ title, visibility }) as const));
    change({ text: '' });
    setAlreadyListed([]);
    if (!isUnderWay) void run(add);
  };

  return {
    text,
    type: typing((text) => change(field.get().text ? { text } : { text, since: Date.now() })),
    isLocked,
    setLock: (next: boolean) => change({ lock: next }),
    isBusy: busy,
    submit,
    problem: error,
    alreadyListed,
  };
}
