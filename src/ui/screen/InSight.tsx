import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useShowFormPart } from './formScroll';

type Props = {
  /** What it shows. A new one is brought into sight anew. */
  subject: string;
  children: ReactNode;
};

/** The answer to a tap may come far below the button, which would seem dead: the page goes to it. */
export function InSight({ subject, children }: Props) {
  const part = useShowFormPart(subject);
  return (
    <View ref={part} collapsable={false}>
      {children}
    </View>
  );
}
