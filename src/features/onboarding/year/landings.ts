/** Words of the heap that fall into a day of the year. `col` and `row` count from today. */
export const LANDINGS = [
  { text: 'подарок учительнице', col: -7, row: -5 },
  { text: 'собрание в пятницу', col: 3, row: -4 },
  { text: 'купить подарок', col: -4, row: -2 },
  { text: 'оплатить кружок', col: 2, row: 1 },
  { text: 'поделка к понедельнику', col: -6, row: 2 },
  { text: 'сменка', col: 3, row: 3 },
  { text: 'день рождения бабушки', col: -5, row: 4 },
] as const;
