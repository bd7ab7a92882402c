export { AwaitedScreen } from './AwaitedScreen';
export { ConsentCheckbox } from './ConsentCheckbox';
export type { Hero } from './EntryHero';
export { EntryScreen } from './EntryScreen';
export { EntryTitle } from './EntryTitle';
export { BackButton, EntryTop } from './EntryTop';
export { MascotHero } from './MascotHero';
export { Strong } from './Strong';
export { TelegramHint } from './TelegramHint';
