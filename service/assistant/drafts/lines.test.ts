/*
 * Runs multi-line and list-like messages through the assistant's chat and compares the records on
 * the card it proposes with the expected ones, in order.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { cardChat } from '../../testing/cardChat';

// On Wednesday, 5 March 2025.
const { propose } = cardChat();

/**
 * Midnight at the start of 6 March, three hours ahead of UTC: the start of a plan that names a day
 * but no hour.
 */
const TOMORROW = '2025-03-05T21:00:00.000Z';
/**
 * Takes local hours from 3 to 23: 9 gives 06:00Z, while 2 would give -1 and no valid time.
 */
const tomorrowAt = (hour: number) => `2025-03-06T${String(hour - 3).padStart(2, '0')}:00:00.000Z`;

test.each<[string, Partial<CardRecord>[]]>([
  [
    'Завтра врач в 9, логопед в 17; в 19 собрание',
    [
      { title: 'Врач', startsAt: tomorrowAt(9) },
      { title: 'Логопед', startsAt: tomorrowAt(17) },
      { title: 'Собрание', startsAt: tomorrowAt(19) },
    ],
  ],
  [
    'Завтра:\n- врач в 9\n- оплатить садик',
    [
      { title: 'Врач', startsAt: tomorrowAt(9) },
      { title: 'Оплатить садик', startsAt: TOMORROW },
    ],
  ],
  [
    'Лёва:\nубрать комнату\nполить цветы',
    [
      { title: 'Убрать комнату', participants: ['Лёва'] },
      { title: 'Полить цветы', participants: ['Лёва'] },
    ],
  ],
  [
    'Дела на завтра:\n- оплатить кружок\n- взять справку',
    [
      { title: 'Оплатить кружок', startsAt: TOMORROW },
      { title: 'Взять справку', startsAt: TOMORROW },
    ],
  ],
  [
    'Уважаемые родители!\nВ пятницу едем в театр.\nСбор в 9:00 у школы.',
    [{ title: 'Едем в театр. Сбор у школы', startsAt: '2025-03-07T06:00:00.000Z' }],
  ],
  ['Врач завтра в 9\nкаб. 214\nвзять полис', [{ title: 'Врач, каб. 214', details: 'Взять полис' }]],
  ['Понедельник Лёва\nВторник Лиза', [{ participants: ['Лёва'] }, { participants: ['Елизавета'] }]],
])('the card for «%s» has %j', async (text, records) => {
  // Fields that a row leaves out aren't compared, but the number of records must match, so a line
  // wrongly split off or joined fails here.
  expect((await propose(text)).payload.records).toMatchObject(records);
});
