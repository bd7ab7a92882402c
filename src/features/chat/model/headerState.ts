import { isTakingIn, type ThinkingState } from './thinking';

export type HeaderMood = 'idle' | 'busy' | 'waiting';

export type Doings = {
  /** The status without a connection. Null while there is one. */
  offline: string | null;
  writing: boolean;
  sending: boolean;
  thinking: ThinkingState | null;
  waiting: boolean;
};

/** The ring around Тамиро's head and the status below his name. */
export function headerState({ offline, writing, sending, thinking, waiting }: Doings): {
  mood: HeaderMood;
  status: string;
} {
  if (offline !== null) return { mood: 'idle', status: offline };
  if (writing) return { mood: 'busy', status: 'записывает' };
  if (sending) return { mood: 'busy', status: 'отправляю' };
  if (thinking) return { mood: 'busy', status: thinking.label.toLowerCase() };
  if (waiting) return { mood: 'waiting', status: 'ждёт твоего ответа' };
  return { mood: 'idle', status: '' };
}

export function mascotMood({ writing, thinking }: Pick<Doings, 'writing' | 'thinking'>) {
  if (writing) return 'writing';
  if (!thinking) return 'idle';
  return isTakingIn(thinking) ? 'listening' : 'thinking';
}
