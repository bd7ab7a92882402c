/*
 * Ties goBackOr to the family route, so callers share one path.
 */
import { goBackOr } from '@/ui/screen/goBackOr';

export const backToFamily = () => goBackOr('/family');
