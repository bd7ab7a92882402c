import { useState } from 'react';
import { type EntryAction, type EntryOf, useEntryAction } from '../../turn';

/**
 * A decided offer stays busy until the history closes it. On a slow network it would look as if
 * nothing had happened, and «Не надо» would seem able to stop what is already done.
 */
export function useOfferAction(entry: EntryOf<'edit_offer'>): EntryAction {
  const [isDecided, setDecided] = useState(false);
  const action = useEntryAction(entry, ({ result }) =>
    setDecided(result === 'applied' || result === 'dismissed'),
  );
  return { ...action, pending: action.pending || isDecided };
}
