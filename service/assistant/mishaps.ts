import type { NoticeReason } from '@/contracts/chat/notices';
import type { Heard } from './heard';
import { notice, type Reply } from './reply';

const MISHAPS = new Map<string, NoticeReason>([
  ['изобрази сбой', 'processing_failed'],
  ['изобрази недоступность', 'processing_deferred'],
  ['изобрази длинное голосовое', 'voice_too_long'],
]);

/** What befalls a real language model never befalls these rules: a developer has to ask for it. */
export function mishap(_: unknown, heard: Heard): Reply | null {
  const reason = MISHAPS.get(heard.norm);
  if (!reason) return null;
  const status = reason === 'processing_deferred' ? 'PROCESSED' : 'FAILED';
  return { ...notice(heard, { reason }), status };
}
