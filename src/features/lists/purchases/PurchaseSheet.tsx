/*
 * Shows one purchase in a sheet where its title, details and visibility can be changed, or the
 * purchase deleted. The texts stay local until they are saved, when purchasePatch turns them into
 * a request with just the changed fields. The visibility chip sends its own request at once and
 * leaves the sheet open, while saving and deleting share an attempt that is given onClose. Both
 * attempts write to one error line, which takes the place of the caption about who added the
 * purchase.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Purchase } from '@/contracts/lists';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useDeletePurchase, useUpdatePurchase } from '@/data/records/purchases';
import { useMe } from '@/data/session/useMe';
import { fontFamily } from '@/design';
import { Button } from '@/ui/primitives/Button';
import {
  ArmedTrash,
  GroupCard,
  KitRow,
  SheetCaption,
  SheetInput,
  VisibilityChip,
} from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useWebAutoHeight } from '@/ui/useWebAutoHeight';
import type { SectionProps } from '../ListsSection';
import { purchaseAddedLabel } from './purchaseLabels';
import { purchasePatch } from './purchasePatch';

type Props = SectionProps & { purchase?: Purchase; onClose: () => void };

export function PurchaseSheet({ purchase, ...sheet }: Props) {
  const { shown, key, visible } = useSheetBody(purchase);
  return shown && <PurchaseSheetBody key={key} {...sheet} purchase={shown} visible={visible} />;
}

type BodyProps = Required<Props> & { visible: boolean };

function PurchaseSheetBody({ purchase, visible, onClose, members, now, timeZone }: BodyProps) {
  const { id: purchaseId, authorMemberId, visibility } = purchase;
  const isAuthor = useMe().memberId === authorMemberId;
  const autoHeight = useWebAutoHeight();
  // The purchase as it was when this body mounted; the prop may change later, along with the list.
  // purchasePatch compares the typed texts with both, so that an untouched field doesn't undo
  // somebody else's edit.
  const [opened] = useState(purchase);
  const [title, setTitle] = useState(purchase.title);
  const [details, setDetails] = useState(purchase.details ?? '');
  const [isSecret, setSecret] = useState(false);
  // The chip shows the secret from the first tap, before the request is answered. The way back
  // shows once the purchase itself is no longer PRIVATE.
  const onlyMine = isSecret || visibility === 'PRIVATE';
  const saving = useUpdatePurchase();
  const { mutateAsync: remove } = useDeletePurchase();
  // Kept apart from saving, so that a change of visibility doesn't put the save button into its
  // loading state.
  const hiding = useUpdatePurchase();
  const errorLine = useState<string | null>(null);
  const closing = useAttempt(CHECK_CONNECTION, { visible, errorLine, leaves: onClose });
  const staying = useAttempt(CHECK_CONNECTION, { visible, errorLine });

  const hasTitle = title.trim() !== '';
  const [trouble] = errorLine;
  const author = members.get(authorMemberId ?? '')?.displayName;

  // The done key of both fields gets here too, past the disabled state of the button, so the title
  // and a running attempt are checked again. With nothing to change, the sheet closes without a
  // request.
  const save = () => {
    if (!hasTitle || closing.busy) return;
    const patch = purchasePatch({ title, details, onlyMine }, opened, purchase);
    if (!patch) return onClose();
    closing.run(
      () => saving.mutateAsync({ purchaseId, patch }),
      () => sayOnArrival('Сохранено'),
    );
  };
  const hide = (mine: boolean) => {
    setSecret(mine);
    staying.run(() =>
      hiding.mutateAsync({ purchaseId, patch: { visibility: mine ? 'PRIVATE' : 'FAMILY' } }),
    );
  };
  // Tries once more to hide a purchase that was marked secret but is still FAMILY. Otherwise the
  // choice would be lost together with the sheet.
  const leave = () => {
    // The lock's request has failed.
    if (isSecret && visibility === 'FAMILY' && !staying.busy) {
      // Goes around the staying attempt: the sheet closes right away, and nothing here waits for
      // the answer.
      hiding.mutate({ purchaseId, patch: { visibility: 'PRIVATE' } });
    }
    onClose();
  };

  return (
    <Sheet
      visible={visible}
      title="Покупка"
      onClose={leave}
      action={
        <ArmedTrash
          label="покупку"
          tone="surface"
          disabled={closing.busy}
          onConfirm={() => closing.run(() => remove(purchaseId))}
        />
      }
    >
      <SheetInput
        {...autoHeight.input}
        accessibilityLabel="Что купить"
        multiline
        blurOnSubmit
        returnKeyType="done"
        value={title}
        onChangeText={(text) => setTitle(text.replaceAll('\n', ' '))}
        onSubmitEditing={save}
        style={[styles.title, autoHeight.style]}
      />
      <SheetInput
        accessibilityLabel="Уточнение"
        placeholder="Сколько или какой — 2 л, 35 размер"
        returnKeyType="done"
        value={details}
        onChangeText={setDetails}
        onSubmitEditing={save}
      />
      <GroupCard>
        <KitRow
          label="Кто увидит"
          hint={isAuthor ? undefined : 'Видимость меняет автор покупки'}
          value={
            <VisibilityChip
              noun="покупку"
              onlyMine={onlyMine}
              onToggle={isAuthor ? hide : undefined}
              disabled={staying.busy}
            />
          }
        />
      </GroupCard>
      <SheetCaption danger={trouble !== null}>
        {trouble ?? purchaseAddedLabel(purchase, author, now, timeZone)}
      </SheetCaption>
      <Button
        large
        title="Сохранить"
        disabled={!hasTitle}
        loading={saving.isPending}
        onPress={save}
      />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  title: {
    height: 'auto',
    paddingVertical: 13,
    lineHeight: 26,
    fontSize: 20,
    fontFamily: fontFamily.textBold,
  },
});
