/*
 * Lays the family's task list over a message, and refetches that list when the message's payload
 * changes. Until both the list and the member are there, the entry is returned as it came.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { listedUntil } from '@/data/cache/listedUntil';
import { useTasks } from '@/data/records/tasks';
import { useSession } from '@/data/session/SessionProvider';
import { useStorePart } from '@/data/stores/createStore';
import type { EntryOf } from '../../turn';
import { messageNow } from './messageNow';

type Message = EntryOf<'assistant_message'>;

export function useMessageNow(entry: Message): Message {
  const { member } = useSession();
  const { data: tasks, refetch } = useTasks();
  // A list from the very moment of the message counts as newer.
  const isNewer = useStorePart(listedUntil, (moment) => moment >= Date.parse(entry.createdAt));

  // The member has ticked in this message on another phone. The list doesn't know it yet.
  const version = JSON.stringify(entry.payload);
  // Starts with the version at mount, so the effect's first run doesn't refetch.
  const seen = useRef(version);
  // A fetch that is already running is kept, not cancelled and restarted.
  const follow = useEffectEvent(() => void refetch({ cancelRefetch: false }));
  useEffect(() => {
    if (seen.current === version) return;
    seen.current = version;
    follow();
  }, [version]);

  if (!tasks || !member) return entry;
  return { ...entry, payload: messageNow(entry.payload, { tasks, isNewer }, member.role) };
}
