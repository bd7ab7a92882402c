import type { ReactNode } from 'react';
import { type Role, View } from 'react-native';
import { useShowFormPart } from './formScroll';

type Props = {
  /** What it shows. A new one is brought into sight anew. */
  subject: string;
  role?: Role;
  children: ReactNode;
};

/** The answer to a tap may come far below the button, which would seem dead: the page goes to it. */
export function InSight({ subject, role, children }: Props) {
  const part = useShowFormPart(subject);
  return (
    <View ref={part} collapsable={false} role={role} aria-live={role && 'polite'}>
      {children}
    </View>
  );
}
