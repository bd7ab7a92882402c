import { truncateUnits } from '@/contracts/chat/truncate';

/**
 * Maximum lengths of Тамиро's texts, in UTF-16 units. Only the text and the titles in it are
 * truncated. The other limits are for people who write new texts.
 */
export const SPEECH = {
  maxChars: 72,
  maxLines: 4,
  titleMaxChars: 26,
  nameMaxChars: 14,
  ctaMaxChars: 12,
  secondaryMaxChars: 6,
  tagMaxChars: 24,
} as const;

/** «Купить подарок бабушке на юбилей» → «Купить подарок бабушке…» */
export function clipWords(text: string, limit: number): string {
  if (text.length <= limit) return text;
  // Leaves room for the ellipsis, and for closing a quote.
  const head = truncateUnits(text, limit - 2);
  const lastSpace = head.lastIndexOf(' ');
  const kept = (lastSpace > limit / 2 ? head.slice(0, lastSpace) : head).replace(
    /[\s,.;:—-]+$/,
    '',
  );
  const isOpen = kept.split('«').length > kept.split('»').length;
  return `${kept}…${isOpen ? '»' : ''}`;
}

/** «Константин Александрович» → «Константин»: as many words of a name as fit. */
export function clipName(name: string): string {
  const limit = SPEECH.nameMaxChars;
  if (name.length <= limit) return name;
  const end = name.lastIndexOf(' ', limit);
  return end > 0 ? name.slice(0, end) : clipWords(name, limit);
}

export const fitTitles = (text: string) =>
  text.replace(/«([^»]*)»/g, (_, title: string) => `«${clipWords(title, SPEECH.titleMaxChars)}»`);

/** Titles are truncated first, so that most texts keep their end. */
export const fitSpeech = (text: string) => clipWords(fitTitles(text), SPEECH.maxChars);
