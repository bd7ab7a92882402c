/*
 * Follows `visible` at once when it turns true, and with a delay when it turns false.
 */
import { useEffect, useState } from 'react';
import { motion } from '@/design';

/** Keeps a sheet mounted until it has slid out. */
export function useIsMounted(visible: boolean) {
  const [isMounted, setMounted] = useState(visible);
  // Set during render, so the sheet needn't wait for an effect.
  if (visible && !isMounted) setMounted(true);

  useEffect(() => {
    if (visible || !isMounted) return;
    // Reopening in time cancels this.
    const timer = setTimeout(() => setMounted(false), motion.duration.closeMs + 30);
    return () => clearTimeout(timer);
  }, [visible, isMounted]);

  return isMounted;
}
