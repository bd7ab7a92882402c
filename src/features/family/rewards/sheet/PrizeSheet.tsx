/*
 * Creates a prize, or edits, hands out and archives a saved one. `PrizeSheet` mounts a body for
 * the source it is given, and the body keeps the typed values as a form. `prizeOfForm` turns that
 * form into the request, or into null, which disables the button. Whether the source has an id
 * decides between the two modes.
 */
import { useState } from 'react';
import { MAX_PRIZE_TITLE_LENGTH } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import type { RewardsOverview } from '@/contracts/rewards';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useArchivePrize, useCreatePrize, useUpdatePrize } from '@/data/records/rewards';
import { Button } from '@/ui/primitives/Button';
import { ActionChip, ArmedTrash, SheetCaption, SheetInput } from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';
import { ChipBlock } from '../../ChipBlock';
import { GiveRow } from './GiveRow';
import { PriceBlock } from './PriceBlock';
import { BLANK_PRIZE, formOf, isSaved, type PrizeSource, prizeOfForm } from './prizeForm';

type Props = {
  /** Null while the sheet is closed. */
  source: PrizeSource | null;
  kids: readonly FamilyMember[];
  overview: RewardsOverview;
  onClose: () => void;
};

/**
 * A new `key` mounts a new body, which drops whatever was typed in the previous one.
 */
export function PrizeSheet({ source, ...sheet }: Props) {
  const { shown, key, visible } = useSheetBody(source);
  return shown && <PrizeSheetBody key={key} {...sheet} source={shown} visible={visible} />;
}

type BodyProps = Props & { source: PrizeSource; visible: boolean };

function PrizeSheetBody({ source, kids, overview, visible, onClose }: BodyProps) {
  // The initial value counts only on mount; later changes of the source arrive through
  // `useOnChange` below.
  const [form, setForm] = useState(formOf(source));
  const creating = useCreatePrize();
  const updating = useUpdatePrize();
  const archiving = useArchivePrize();
  // Shared by saving and archiving, so either one disables both buttons and they have one place
  // for errors. `GiveRow` has its own.
  const attempt = useAttempt(CHECK_CONNECTION, {
    visible,
    leaves: onClose,
  });

  // Compared by content: a refetch returns an equal prize, which must not overwrite typed text.
  useOnChange(JSON.stringify(formOf(source)), () => setForm(formOf(source)));

  // Taken from the source, not from the form, so `GiveRow` gets the saved price even while another
  // is being typed.
  const prize = isSaved(source) ? source : null;
  // Worked out anew on each render: « Кино » with «010» gives the title «Кино» and the price 10.
  const body = prizeOfForm(form);

  const save = () => {
    // The button is disabled without a body; this check also narrows the type for `send`.
    if (!body) return;
    // The patch carries all three fields of the form, changed or not.
    const send = () =>
      prize ? updating.mutateAsync({ id: prize.id, patch: body }) : creating.mutateAsync(body);
    void attempt.run(send, () => sayOnArrival(prize ? 'Сохранено' : 'Приз добавлен'));
  };

  // `autoFocus` compares by identity: only `BLANK_PRIZE` itself opens the keyboard, not a template
  // with a title filled in.
  return (
    <Sheet
      visible={visible}
      title={prize ? 'Приз' : 'Новый приз'}
      onClose={onClose}
      action={
        prize && (
          <ArmedTrash
            label="приз"
            tone="surface"
            disabled={attempt.busy}
            onConfirm={() => attempt.run(() => archiving.mutateAsync(prize.id))}
          />
        )
      }
    >
      <SheetInput
        accessibilityLabel="Название приза"
        placeholder="Например, поход в кино"
        maxLength={MAX_PRIZE_TITLE_LENGTH}
        autoFocus={source === BLANK_PRIZE}
        returnKeyType="done"
        value={form.title}
        onChangeText={(title) => setForm({ ...form, title })}
      />
      <PriceBlock price={form.price} onChange={(price) => setForm({ ...form, price })} />
      <ChipBlock>
        {[true, false].map((repeatable) => (
          <ActionChip
            key={String(repeatable)}
            accessibilityRole="radio"
            label={repeatable ? 'Многоразовый' : 'Один раз'}
            active={form.repeatable === repeatable}
            onPress={() => setForm({ ...form, repeatable })}
          />
        ))}
      </ChipBlock>
      {prize && (
        <GiveRow prize={prize} kids={kids} overview={overview} sheet={{ visible, onClose }} />
      )}
      <Button
        large
        title={prize ? 'Сохранить' : 'Добавить приз'}
        disabled={!body || attempt.busy}
        loading={creating.isPending || updating.isPending}
        onPress={save}
      />
      {attempt.error && <SheetCaption danger>{attempt.error}</SheetCaption>}
    </Sheet>
  );
}
