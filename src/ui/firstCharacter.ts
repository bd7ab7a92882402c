const PICTURE_OR_LETTER =
  /^(?:[\u{1F1E6}-\u{1F1FF}]{2}|.(?:[\u0300-\u036F\uFE0F\u{1F3FB}-\u{1F3FF}]|\u200D.)*)/su;

/** «Вера» → «В», «👩🏽‍🍳 Мама» → «👩🏽‍🍳»: a flag or a composed emoji stays whole. */
export const firstCharacter = (text: string) => PICTURE_OR_LETTER.exec(text)?.[0] ?? '';
