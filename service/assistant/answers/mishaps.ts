import type { NoticeReason } from '@/contracts/chat/notices';
import type { Heard } from '../words/heard';
import { notice, type Reply } from '../words/reply';

const MISHAPS = new Map<string, NoticeReason>([
  ['изобрази сбой', 'processing_failed'],
  ['изобрази недоступность', 'processing_deferred'],
  ['изобрази длинное голосовое', 'voice_too_long'],
]);

/**
 * Simulates failures of a real language model, which these rules never have, when a developer asks
 * for one.
 */
export function mishap(_: unknown, heard: Heard): Reply | null {
  const reason = MISHAPS.get(heard.norm);
  if (!reason) return null;
  const status = reason === 'processing_deferred' ? 'PROCESSED' : 'FAILED';
  return { ...notice(heard, { reason }), status };
}
