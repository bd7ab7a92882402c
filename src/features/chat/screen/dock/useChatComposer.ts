import { useEffect, useState } from 'react';
import { useSendChatMessage } from '@/data/chat/send';
import { useSessionDropOn401 } from '@/data/session/useSessionDropOn401';
import { useStorePart } from '@/data/stores/createStore';
import { type Composer, createComposer } from './createComposer';

/** The same object for the screen's whole life: a keystroke draws only who asks for the text. */
export function useChatComposer(): Composer {
  const { mutateAsync: post, error } = useSendChatMessage();
  useSessionDropOn401(error);
  const [composer] = useState(() => createComposer(post));
  useEffect(() => composer.open(), [composer]);
  return composer;
}

export const useIsSending = ({ state }: Composer) =>
  useStorePart(state, ({ isSending }) => isSending);
