import { useEffect, useState } from 'react';
import { useSendChatMessage } from '@/data/chat/send';
import { useStorePart } from '@/data/stores/createStore';
import { type Composer, createComposer } from './createComposer';

/** A stable object: only components that select the text re-render on a keystroke. */
export function useChatComposer(): Composer {
  const { mutateAsync: post } = useSendChatMessage();
  const [composer] = useState(() => createComposer(post));
  useEffect(() => composer.open(), [composer]);
  return composer;
}

export const useIsSending = ({ state }: Composer) =>
  useStorePart(state, ({ isSending }) => isSending);
