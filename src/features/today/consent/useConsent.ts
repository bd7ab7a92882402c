import { useIsFocused } from 'expo-router';
import { useConsentInFront } from '@/data/family/consent';

/** Whether the member agrees that Тамиро reads what they write; undefined until that is known. */
export const useConsent = () => useConsentInFront(useIsFocused());
