const WORD_CHARACTER = /[a-zа-я\d]/;

// Also without a comma: «врач в 9 потом кино». Dashes and brackets separate only what follows the
// piece: «ужин в 8 (каб. 12)», but not «собрание (начало в 7)».
const BETWEEN_CLAUSES = /[,;]|\.(?!\d)|\s(?=(?:потом|затем)\s)|^\s+(?=\(|[–—-]\s)/;

/**
 * The words around a piece: «врач» around «в 9» in «врач в 9, потом кино». If its own clause has no
 * others, those of the nearest one: «ужин, в 8, у Кати».
 */
export function clauseAround(piece: string, norm: string, at = norm.indexOf(piece)): string {
  const before = norm.slice(0, at).split(BETWEEN_CLAUSES);
  const [after = '', ...others] = norm.slice(at + piece.length).split(BETWEEN_CLAUSES);
  const own = before.pop() + after;
  return [own, ...before.reverse(), ...others].find((clause) => /[а-я]{3}/.test(clause)) ?? '';
}

/** A pattern for the end of a clause: «врач завтра 8 20, взять карту», «ипотека 20го (Сбер)». */
export const CLAUSE_END = '(?=\\s*(?:$|[,;!()]|\\.(?!\\d)|[–—-]\\s))';

/**
 * The position of a piece, preferably as a whole word: «завтра» is found inside «завтрак» only if
 * it doesn't stand alone.
 */
export function placeOf(piece: string, norm: string): number {
  if (!piece) return -1;
  const first = norm.indexOf(piece);
  for (let at = first; at >= 0; at = norm.indexOf(piece, at + 1)) {
    if (!WORD_CHARACTER.test(norm.charAt(at - 1) + norm.charAt(at + piece.length))) return at;
  }
  return first;
}

/** Joins two pieces that stand side by side, such as «на следующей неделе» and «в среду». */
export function together(norm: string, piece: string, neighbour: string): string {
  const [at, other] = [placeOf(piece, norm), placeOf(neighbour, norm)];
  const [from, to] = [Math.min(at, other), Math.max(at + piece.length, other + neighbour.length)];
  const isBeside = other >= 0 && to - from <= piece.length + neighbour.length + 1;
  return isBeside ? norm.slice(from, to) : piece;
}

/** Covers the words that named the day, so that none of their numbers is read as an hour. */
export const DAY_MARK = '¤';
/** A pattern for the marked day before a bare hour: «завтра 10 врач». */
export const AFTER_DAY = `(?<!${DAY_MARK})${DAY_MARK}+,?\\s+`;

export function markDay(norm: string, words: string): string {
  const at = placeOf(words, norm);
  if (at < 0) return norm;
  return norm.slice(0, at) + DAY_MARK.repeat(words.length) + norm.slice(at + words.length);
}
