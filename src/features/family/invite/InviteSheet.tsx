import { GroupCard, KitRow } from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';

type Props = {
  visible: boolean;
  /** Only an adult who is proven may stand for a child. */
  isProven: boolean;
  onClose: () => void;
  onCode: () => void;
  onChild: () => void;
};

export function InviteSheet({ visible, isProven, onClose, onCode, onChild }: Props) {
  const choices = [
    {
      title: 'По ссылке или коду',
      sub: 'Один код на всю семью: взрослые входят сразу, детей подтверждаешь ты',
      choose: onCode,
    },
    {
      title: 'Добавить ребёнка самому',
      sub: isProven
        ? 'Имя и твоё согласие — ребёнок сразу в семье, даже без телефона'
        : 'Доступно после подтверждения почты или привязки своего мессенджера',
      choose: onChild,
    },
  ];

  return (
    <Sheet visible={visible} title="Кого зовём?" onClose={onClose}>
      <GroupCard>
        {choices.map(({ title, sub, choose }) => (
          <KitRow
            key={title}
            label={title}
            hint={sub}
            accessibilityLabel={`${title}: ${sub}`}
            onPress={() => {
              onClose();
              choose();
            }}
          />
        ))}
      </GroupCard>
    </Sheet>
  );
}
