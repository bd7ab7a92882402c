/*
 * Lets a member choose how long a reminder is put off: ready options and the current delay go to
 * OptionSheet, which reports the choice through onSelect.
 */
import { SNOOZE_DELAY_OPTIONS } from '@/contracts/constants';
import type { SnoozeDelayMin } from '@/contracts/members';
import { formatSnoozeDelay } from '@/contracts/rules/reminderWording';
import { OptionSheet, type OptionSheetProps } from '../options/OptionSheet';

/**
 * Built once when the module loads, since neither values nor labels depend on props.
 */
const OPTIONS = SNOOZE_DELAY_OPTIONS.map((value) => ({ value, label: formatSnoozeDelay(value) }));

type Props = OptionSheetProps<SnoozeDelayMin> & { delayMin: SnoozeDelayMin };

export const SnoozeSheet = ({ delayMin, ...sheet }: Props) => (
  <OptionSheet {...sheet} title="Кнопка «Позже»" options={OPTIONS} current={delayMin} />
);
