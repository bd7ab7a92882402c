/*
 * Lists the pictures of the chat screen as a whole: loading, failed, thinking, and cards that wait
 * outside the view. Their position follows from the order in which history and cards are made,
 * since phrases in `said` run ahead of `before`.
 */
import { numbered, wheel } from '../../chat/reading';
import { MESSAGES, NEVER_MS, thinkFor } from '../../chat/room';
import type { Picture } from '../picture';
import { conversation } from './conversation';

export const screenPictures: Picture[] = [
  conversation('loading', {
    isLoading: true,
    // The progress bar never goes away here, so `isLoading` has to skip the wait for an opened
    // list.
    before: (_, service) => service.spoil({ path: MESSAGES, connection: 'stall', times: null }),
  }),
  conversation('failed to load', {
    before: (_, service) => service.spoil({ path: MESSAGES, status: 500, times: null }),
    after: ({ page }) => page.getByRole('alert').waitFor(),
  }),
  conversation('thinking', {
    said: ['Что завтра?'],
    async after(room, service) {
      // Set after the first question has been answered, so only the next one hangs.
      await thinkFor(service, NEVER_MS);
      await room.send('А что у Константина Александровича в следующую среду после обеда?');
      await room.page.getByRole('status').getByText('разбираю').waitFor();
    },
  }),
  conversation('waiting for an answer', { said: ['Запиши стоматолога'] }),
  conversation('cards wait above', {
    said: ['Врач завтра в 10', 'Хор в пятницу в 18'],
    // The cards from `said` are already there, so these 20 messages come after them and push them
    // up.
    before: (_, service) => service.giveChat({ history: 20 }),
    after: (room) => room.button(/^Ждут ответа/).waitFor(),
  }),
  conversation('a card waits below', {
    // Here the history comes first, which leaves the card at the end.
    async before(room, service) {
      await service.giveChat({ history: 20 });
      await room.api.ask('Врач завтра в 10');
    },
    async after(room) {
      await numbered(room, 19).waitFor();
      // Scrolls up by 900 pixels, so that the card drops below the view. The wait before it makes
      // sure the history is there to scroll.
      await wheel(room, -900);
      await room.button(/^Ждут ответа/).waitFor();
    },
  }),
];
