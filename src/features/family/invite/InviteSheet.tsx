/*
 * Offers the ways to bring someone into the family, in a sheet with two lists. The first has the
 * code, adding a child and, if anyone is locked out, returning a member. That last choice swaps in
 * the list of people within the same sheet. The other choices close the sheet and pass control to
 * the parent's callbacks.
 */
import { useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { GroupCard, KitRow } from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { useOnChange } from '@/ui/useOnChange';

type Props = {
  visible: boolean;
  /** Only an adult with a confirmed email or messenger may add a child. */
  isProven: boolean;
  /** The members who can't sign in by themselves. */
  lockedOut: FamilyMember[];
  onClose: () => void;
  onCode: () => void;
  onChild: () => void;
  onReturn: (member: FamilyMember) => void;
};

/** The `id` is for members, since two may have the same name. */
type Choice = { id?: string; title: string; sub: string; choose: () => void };

export function InviteSheet({
  visible,
  isProven,
  lockedOut,
  onClose,
  onCode,
  onChild,
  onReturn,
}: Props) {
  const [isReturning, setReturning] = useState(false);
  // Resets on opening and not on closing, so the list of people doesn't turn back into the first
  // list just as the sheet is dismissed.
  useOnChange(visible, () => {
    if (visible) setReturning(false);
  });

  // Wraps a choice into a press handler that closes the sheet first, so whatever the choice opens
  // doesn't start beneath it.
  const close = (choose: () => void) => () => {
    onClose();
    choose();
  };
  // The child's row can be pressed even without isProven: only its hint changes, and onChild
  // decides where to go.
  const choices: Choice[] = [
    {
      title: 'По ссылке или коду',
      sub: 'Один код на пятерых: взрослые входят сразу, детей подтверждаешь ты',
      choose: close(onCode),
    },
    {
      title: 'Добавить ребёнка самому',
      sub: isProven
        ? 'Имя и твоё согласие — ребёнок сразу в семье, даже без телефона'
        : 'Доступно после подтверждения почты или привязки своего мессенджера',
      choose: close(onChild),
    },
    ...(lockedOut.length > 0
      ? [
          {
            title: 'Вернуть своего',
            sub: 'Новый телефон или вышел из приложения: войдёт в тот же профиль, записи на месте',
            // Not wrapped in close, since the sheet has to stay open for the second list.
            choose: () => setReturning(true),
          },
        ]
      : []),
  ];
  // The id becomes the row's key. Choices without one fall back to their title, which would clash
  // for two members both called «Анна».
  const people = lockedOut.map<Choice>((member) => ({
    id: member.id,
    title: member.displayName,
    sub: 'Код подойдёт только для этого профиля',
    choose: close(() => onReturn(member)),
  }));

  return (
    <Sheet
      visible={visible}
      title={isReturning ? 'Кто возвращается?' : 'Кого зовём?'}
      onClose={onClose}
    >
      <GroupCard>
        {(isReturning ? people : choices).map(({ title, sub, choose, id = title }) => (
          <KitRow
            key={id}
            label={title}
            hint={sub}
            accessibilityLabel={`${title}: ${sub}`}
            onPress={choose}
          />
        ))}
      </GroupCard>
    </Sheet>
  );
}
