import { truncateUnits } from '@/contracts/chat/truncate';

const SHOWN = 90;

/** Enough of a shared text to know it by. */
export const bannerText = (text: string) =>
  text.length > SHOWN ? `${truncateUnits(text, SHOWN)}…` : text;
