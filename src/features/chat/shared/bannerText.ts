import { truncateUnits } from '@/contracts/chat/truncate';

const SHOWN = 90;

/** The beginning of a shared text, enough to recognise it. */
export const bannerText = (text: string) =>
  text.length > SHOWN ? `${truncateUnits(text, SHOWN)}…` : text;
