/*
 * Gives cards a shared exit, with '/today' passed to goBackOr.
 */
import { goBackOr } from '@/ui/screen/goBackOr';

export const leaveCard = () => goBackOr('/today');
