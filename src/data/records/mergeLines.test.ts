/*
 * Merges small texts and compares the results line by line. In the table, he is the one whose edit
 * is already stored and she the one who is saving; the columns are the base, his text, hers and
 * the result. Where both add lines at the same place, his come first.
 */
import { mergeLines } from './mergeLines';

/**
 * Two separators in a row give an empty line: `а /  / Лиза:` has three lines, the second one
 * empty.
 */
const lines = (text: string) => text.replaceAll(' / ', '\n');

// « / » stands for a new line.
test.each<[string, string, string, string, string]>([
  [
    'both add a line',
    'паспорта',
    'паспорта / аптечка',
    'паспорта / крем',
    'паспорта / аптечка / крем',
  ],
  ['both begin', '', 'аптечка', 'крем', 'аптечка / крем'],
  ['only she has changed it', 'а / б', 'а / б', 'б / в', 'б / в'],
  ['only he has', 'а / б', 'б / в', 'а / б', 'б / в'],
  ['she deletes one line, he changes another', 'а / б / в', 'а / б / в!', 'б / в', 'б / в!'],
  ['each changes a line, side by side', 'а / б', 'а! / б', 'а / б!', 'а! / б!'],
  ['both change the same line', 'обувь 34', 'обувь 35', 'обувь 36', 'обувь 35 / обувь 36'],
  ['both change it alike', 'обувь 34 / шапка', 'обувь 35 / шапка', 'обувь 35', 'обувь 35'],
  ['she deletes the line that he changes', 'а / б', 'а! / б', 'б', 'а! / б'],
  ['both buy milk', 'хлеб', 'молоко / хлеб', 'хлеб / молоко / сыр', 'молоко / хлеб / сыр'],
  ['she empties it, he adds a line', 'а', 'а / б', '', 'б'],
  ['he adds a part of his own', 'а', 'а /  / Лиза: / 122', 'а / б', 'а /  / Лиза: / 122 / б'],
])('merging two edits: %s', (_, base, stored, mine, merged) => {
  const [before, his, hers] = [base, stored, mine].map(lines);
  expect(mergeLines({ base: before ?? '', stored: his ?? '', mine: hers ?? '' })).toBe(
    lines(merged),
  );
});
