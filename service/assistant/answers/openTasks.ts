import { isRecordOf } from '@/contracts/rules/isRecordOf';
import { canSee } from '../../members/visibility';
import { dayAndClockOf } from '../../messages/recordLines';
import type { Service } from '../../store/service';
import { type Heard, peopleAsked } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { daysAsked } from './daysAsked';

const ASKED =
  /^(?:покажи |как(?:ие|ая) |что ).*(?:задач|(?:надо|нужно|осталось) сделать)|^(?:(?:список |мои )?(?:дел|дела|задач|задачи)|что осталось)[^а-я]*$/;

/**
 * «Какие задачи у папы?» Answered as text, because a calendar answer can't contain tasks without a
 * day.
 */
export function tellTasks(service: Service, heard: Heard): Reply | null {
  if (!ASKED.test(heard.norm) || daysAsked(heard)) return null;
  const asked = peopleAsked(heard).map(({ id }) => id);
  const tasks = service.store.events
    .ofFamily(heard.me.familyId)
    .filter((row) => row.recordType === 'TASK' && row.status === 'CONFIRMED' && !row.completedAt)
    .filter((row) => canSee(heard.me, row))
    .filter((row) => asked.length === 0 || asked.some((id) => isRecordOf(id, row)))
    .sort((a, b) => (a.startsAt ?? 'never').localeCompare(b.startsAt ?? 'never'))
    .map((row) => [row.title, dayAndClockOf(row, heard.timeZone) ?? []].flat().join(' — '));
  return sayText(heard.messageId, tasks.length > 0 ? tasks.join('\n') : 'Открытых задач нет.');
}
