import { useState } from 'react';
import { MAX_PRIZE_TITLE_LENGTH } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import type { RewardsOverview } from '@/contracts/rewards';
import { apiErrorMessage } from '@/data/api/errors';
import { useArchivePrize, useCreatePrize, useUpdatePrize } from '@/data/records/rewards';
import { Button } from '@/ui/primitives/Button';
import { ActionChip, ArmedTrash, SheetCaption, SheetInput } from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { useOnChange } from '@/ui/useOnChange';
import { ChipBlock } from './ChipBlock';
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

export function PrizeSheet({ source, ...sheet }: Props) {
  const { shown, key, visible } = useSheetBody(source);
  return shown && <PrizeSheetBody key={key} {...sheet} source={shown} visible={visible} />;
}

type BodyProps = Props & { source: PrizeSource; visible: boolean };

function PrizeSheetBody({ source, kids, overview, visible, onClose }: BodyProps) {
  const [form, setForm] = useState(formOf(source));
  const creating = useCreatePrize();
  const updating = useUpdatePrize();
  const archiving = useArchivePrize();

  // By what the prize says: a poll brings the same one again, and must leave the typing alone.
  useOnChange(JSON.stringify(formOf(source)), () => setForm(formOf(source)));

  const prize = isSaved(source) ? source : null;
  const body = prizeOfForm(form);
  const isSaving = creating.isPending || updating.isPending;
  const isBusy = isSaving || archiving.isPending;
  const failure = creating.error ?? updating.error ?? archiving.error;

  const save = () => {
    if (!body || isBusy) return;
    if (prize) updating.mutate({ id: prize.id, patch: body }, { onSuccess: onClose });
    else creating.mutate(body, { onSuccess: onClose });
  };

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
            disabled={isBusy}
            onConfirm={() => archiving.mutate(prize.id, { onSuccess: onClose })}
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
      {prize && <GiveRow prize={prize} kids={kids} overview={overview} onGiven={onClose} />}
      <Button
        large
        title={prize ? 'Сохранить' : 'Добавить приз'}
        disabled={!body || archiving.isPending}
        loading={isSaving}
        onPress={save}
      />
      {failure && <SheetCaption danger>{apiErrorMessage(failure)}</SheetCaption>}
    </Sheet>
  );
}
