/*
 * Checks the lines about saving that adults and children read, and the shortfall behind them. The
 * cases turn on which stars count: those held for another prize don't, those held for the same
 * prize do.
 */
import type { PrizeRequest } from '@/contracts/rewards';
import { childPrizeNote, kidStatus, ownGoalLine, shortfallOf } from './savings';

const cinema = { id: 'cinema', title: 'Кино', price: 10, repeatable: true };

/**
 * Only the three fields these cases need, hence the cast.
 */
const wish = (memberId: string, prizeId: string, price: number) =>
  ({ memberId, prizeId, price }) as PrizeRequest;

/**
 * One child and one prize for 10 stars. The goal «archived» isn't among the prizes, so it counts
 * as no goal.
 */
const overview = (stars: number, requests: PrizeRequest[] = [], goal = 'cinema') => ({
  balances: [{ memberId: 'leva', stars }],
  prizes: [cinema],
  requests,
  goals: [{ memberId: 'leva', prizeId: goal }],
});

// Pending checks come before any goal. With 12 stars and 3 held for the cake, 9 are left, which is
// short of 10.
test.each([
  ['2 на проверке', overview(10), 2],
  ['Хватает на «Кино»', overview(10), 0],
  ['Копит на «Кино»', overview(9), 0],
  ['Копит на «Кино»', overview(12, [wish('leva', 'cake', 3)]), 0],
  ['Хватает на «Кино»', overview(10, [wish('leva', 'cinema', 10)]), 0],
  ['Цель не выбрана', overview(10, [], 'archived'), 0],
])('an adult reads: %s', (status, known, checks) => {
  expect(kidStatus(known, 'leva', checks)).toBe(status);
});

test.each([
  ['Коплю на «Кино»', overview(0)],
  ['Выбери приз — и копи на него', overview(0, [], 'archived')],
  ['Призы придумает взрослый', { ...overview(0), prizes: [] }],
])('a child reads: %s', (line, known) => {
  expect(ownGoalLine(known, 'leva')).toBe(line);
});

// A child without a balance has 0 stars, hence «ещё 10».
test.each([
  ['too few stars', overview(7), 'ещё 3'],
  ['just enough', overview(10), null],
  ['no stars yet', { ...overview(0), balances: [] }, 'ещё 10'],
  ['stars held for another wish', overview(12, [wish('leva', 'cake', 5)]), 'ещё 3'],
  ['his own wish', overview(10, [wish('leva', 'cinema', 10)]), 'Ждёт ответа'],
  ["his sister's wish", overview(10, [wish('liza', 'cinema', 10)]), null],
])('the note under a prize with %s', (_, known, note) => {
  expect(childPrizeNote(known, 'leva', cinema)).toBe(note);
});

// Holding 4 for the cake leaves 8 of 12, so 2 are lacking; the wish for the cinema itself takes
// nothing away.
test.each([
  ['for his own wish', [wish('leva', 'cinema', 10)], 0],
  ['for another one', [wish('leva', 'cake', 4)], 2],
  ['for both', [wish('leva', 'cinema', 10), wish('leva', 'cake', 4)], 2],
])('the shortfall that an adult sees, with stars held %s', (_, requests, shortfall) => {
  expect(shortfallOf(overview(12, requests), 'leva', cinema)).toBe(shortfall);
});
