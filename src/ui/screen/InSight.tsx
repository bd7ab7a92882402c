import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useShowFormPart } from './formScroll';

type Props = {
  /** Identifies the content. Whenever it changes, the page scrolls here again. */
  subject: string;
  children: ReactNode;
};

/** Scrolls to the result of a tap: if it stayed out of view, the button would seem broken. */
export function InSight({ subject, children }: Props) {
  const part = useShowFormPart(subject);
  return (
    <View ref={part} collapsable={false}>
      {children}
    </View>
  );
}
