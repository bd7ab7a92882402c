/*
 * Checks the order of sending and what is left in the queue after a failure.
 */
import { addPurchases } from './addPurchases';

const goods = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

test('purchases added while sending follow in order, and a refusal keeps the unsent ones', async () => {
  const queue = goods(70);
  const sent: number[] = [];
  const send = async (batch: number[]) => {
    if (batch.includes(71)) throw new Error('Нет связи');
    sent.push(...batch);
    // 71 and 72 join once 30 are sent. The batch that starts at 61 then contains 71 and is
    // refused, so 61 to 72 stay.
    if (sent.length === 30) queue.push(71, 72);
  };
  await expect(addPurchases(queue, send)).rejects.toThrow('Нет связи');
  expect(sent).toEqual(goods(60));
  expect(queue).toEqual(goods(72).slice(60));
});
