/*
 * Shows the parts that sheets are built from, outside any sheet: rows in a card, chips, tiles, the
 * delete button and the text inputs. Each group keeps its own state, so pressing in one leaves the
 * others alone. Live variants stand beside fixed and disabled ones, and counters print how often a
 * handler was really called.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useThemeColor } from '@/design';
import { BellIcon, CalendarIcon, CartIcon, PlaceIcon, RepeatIcon, ShareIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import {
  ActionChip,
  ActionTile,
  ActionTiles,
  ArmedTrash,
  GroupCard,
  KitRow,
  SheetCaption,
  SheetInput,
  SheetTitleInput,
  VisibilityChip,
} from '@/ui/sheet/kit';
import { Sample } from '../Sample';

export const title = 'Набор листа';

const nothing = () => {};

export default function SheetKit() {
  return (
    <>
      <Rows />
      <Chips />
      <Trash />
      <Inputs />
    </>
  );
}

function Rows() {
  const palette = useThemeColor();
  // Only the first row raises this number. The other pressable rows have an empty handler, so the
  // caption stays still when they are pressed.
  const [presses, setPresses] = useState(0);
  // Being false, it puts a bare false among the card's children, between two real rows. That is
  // what a sheet with an optional row passes, and the card has to be checked with it.
  const hasPlace = false;
  // The long label and value of the place row test how text fits a narrow width. The reminder row
  // has a hint in the danger tone and no onPress, while the row that deletes repeats is pressable
  // but turns its chevron off.
  return (
    <Sample name="GroupCard, KitRow">
      <GroupCard>
        <KitRow
          icon={<CalendarIcon size={20} color={palette.secondaryLabel} />}
          label="Когда"
          value="завтра, 18:30"
          onPress={() => setPresses(presses + 1)}
        />
        {hasPlace && <KitRow label="Место" />}
        <KitRow
          icon={<PlaceIcon size={20} color={palette.secondaryLabel} />}
          label="Место встречи родительского комитета"
          value="Профсоюзная улица, дом 104, корпус 2, вход со двора"
          onPress={nothing}
        />
        <KitRow
          icon={<BellIcon size={20} color={palette.secondaryLabel} />}
          label="Напомнить"
          hint="Уведомления выключены: это напоминание никто не увидит, пока ты их не включишь"
          hintDanger
        />
        <KitRow
          icon={<RepeatIcon size={20} color={palette.danger} />}
          label="Удалить все повторы"
          danger
          chevron={false}
          onPress={nothing}
        />
        <KitRow label="Недоступно" value="нет связи" disabled onPress={nothing} />
      </GroupCard>
      <ThemedText variant="caption">Нажатий: {presses}</ThemedText>
    </Sample>
  );
}

function Chips() {
  const palette = useThemeColor();
  // Only the first chip follows this flag; the next two are fixed. Its icon is a function, so the
  // chip picks the color and hands it over, whereas the tiles below take finished icons that are
  // already colored from the palette.
  const [active, setActive] = useState(false);
  // The first visibility chip passes its next value straight to the setter. The second is fixed at
  // true and disabled, and the third has no onToggle, which shows the chip as a plain statement.
  const [onlyMine, setOnlyMine] = useState(false);
  return (
    <>
      <Sample name="ActionChip" row>
        <ActionChip
          label="Каждую неделю"
          accessibilityRole="switch"
          icon={(color) => <RepeatIcon size={16} color={color} />}
          active={active}
          onPress={() => setActive(!active)}
        />
        <ActionChip label="Выбрано" active onPress={nothing} />
        <ActionChip label="Недоступно" disabled onPress={nothing} />
      </Sample>
      <Sample name="ActionTiles">
        <ActionTiles>
          <ActionTile
            label="В покупки"
            icon={<CartIcon size={18} color={palette.label} />}
            onPress={nothing}
          />
          <ActionTile
            label="Отправить родственникам"
            icon={<ShareIcon size={18} color={palette.label} />}
            onPress={nothing}
          />
          <ActionTile
            label="Повтор"
            icon={<RepeatIcon size={18} color={palette.label} />}
            onPress={nothing}
            disabled
          />
        </ActionTiles>
      </Sample>
      <Sample name="VisibilityChip" row>
        <VisibilityChip onlyMine={onlyMine} onToggle={setOnlyMine} noun="покупку" tone="surface" />
        <VisibilityChip onlyMine onToggle={nothing} disabled />
        <VisibilityChip onlyMine={false} tone="surface" />
      </Sample>
    </>
  );
}

function Trash() {
  // Goes up when the first button reports a confirmation through onConfirm, so a press that only
  // arms it would leave the number unchanged. The second button is disabled and has an empty
  // handler.
  const [deleted, setDeleted] = useState(0);
  return (
    <Sample name="ArmedTrash" row>
      <ArmedTrash label="приз" onConfirm={() => setDeleted(deleted + 1)} tone="surface" />
      <ArmedTrash label="покупку" onConfirm={nothing} tone="track" disabled />
      <ThemedText>Удалено: {deleted}</ThemedText>
    </Sample>
  );
}

function Inputs() {
  // Starts empty so that the placeholder shows first. The title input is controlled: what is typed
  // comes back to it through this state.
  const [text, setText] = useState('');
  // The second title has a value but no onChangeText, so readOnly belongs with it: its text is
  // fixed. The comment input holds its own text, as it gets no value.
  return (
    <Sample name="SheetTitleInput, SheetInput, SheetCaption">
      <View style={{ flexDirection: 'row' }}>
        <SheetTitleInput
          value={text}
          onChangeText={setText}
          placeholder="Что сделать?"
          accessibilityLabel="Заголовок"
        />
      </View>
      <View style={{ flexDirection: 'row' }}>
        <SheetTitleInput value="Купить хлеб" done readOnly />
      </View>
      <SheetInput placeholder="Комментарий" accessibilityLabel="Комментарий" />
      <SheetCaption>Заметку увидит вся семья</SheetCaption>
      <SheetCaption danger>Не удалось сохранить, попробуй ещё раз</SheetCaption>
    </Sample>
  );
}
