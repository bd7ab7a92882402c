import { useEffect, useEffectEvent, useRef } from 'react';
import { useTasks } from '@/data/records/tasks';
import { useSession } from '@/data/session/SessionProvider';
import type { EntryOf } from '../../turn';
import { messageNow } from './messageNow';

type Message = EntryOf<'assistant_message'>;

export function useMessageNow(entry: Message): Message {
  const { member } = useSession();
  const { data: tasks, dataUpdatedAt, refetch } = useTasks();

  // The member has ticked in this message on another phone. The list doesn't know it yet.
  const version = JSON.stringify(entry.payload);
  const seen = useRef(version);
  const follow = useEffectEvent(() => void refetch({ cancelRefetch: false }));
  useEffect(() => {
    if (seen.current === version) return;
    seen.current = version;
    follow();
  }, [version]);

  if (!tasks || !member) return entry;
  const isNewer = dataUpdatedAt > Date.parse(entry.createdAt);
  return { ...entry, payload: messageNow(entry.payload, { tasks, isNewer }, member.role) };
}
