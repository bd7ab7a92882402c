/*
 * Helpers for talking to Тамиро: one sets the answer delay in the service, the other sends a
 * phrase and returns once the line has closed.
 */
import type { FamilyService } from '../familyService';
import type { lineOn } from './line';

export const ACTIONS = '/chat/deliveries/*/action';
export const NEVER_MS = 600_000;

/** Sets how long Тамиро takes to answer. */
export const thinkFor = (service: FamilyService, answerDelayMs: number) =>
  service.client.send('POST /_test/habits', { body: { answerDelayMs } });

export async function say(line: ReturnType<typeof lineOn>, text: string) {
  await line.open(text);
  await line.press('Отправить');
  await line.field.waitFor({ state: 'detached' });
}
