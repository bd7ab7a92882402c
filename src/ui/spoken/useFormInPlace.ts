import { useState } from 'react';
import type { ViewInstance } from 'react-native';
import { useReadFirst } from './useReadFirst';

/**
 * For a form that replaces the button that opens it. `openerRef` is for that button: once the form
 * has closed, the screen reader returns there.
 */
export function useFormInPlace() {
  const [isOpen, setOpen] = useState<boolean | null>(null);
  const openerRef = useReadFirst<ViewInstance>(isOpen === false ? 'closed' : null);
  return {
    isOpen: isOpen === true,
    openerRef,
    open: () => setOpen(true),
    close: () => setOpen(false),
  };
}
