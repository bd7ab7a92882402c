import type { TestInstance } from 'test-renderer';
import { isFocusable, isHidden, isMade, labelOf, partsOf, roleOf, stateOf } from './androidView';

/**
 * What Android's screen reader reads at each swipe, after `ReactAccessibilityDelegate.kt`, which
 * follows TalkBack's own source. A stop is written as
 *
 *   «Молоко, 2 л, флажок, не отмечено, Открывает покупку; действия: Изменить»
 *
 * text, role, states, hint, and then the menu of actions. `act` takes an action by its label, or
 * `increment` and `decrement` for a slider.
 *
 * Some things are uncertain without a phone. Here they are the worse way for the person:
 * - a field with text reads that text, but not its label;
 * - a label on a view that isn't a stop is read, and then everything inside the view again;
 * - a control without a label is read as «без названия», never guessed from its icon;
 * - a view that is hidden only for a moment, during an animation, is left out.
 * The order is that of the code, except where the code itself positions a view.
 */

const ROLES: Record<string, string> = {
  adjustable: 'ползунок',
  alert: 'оповещение',
  button: 'кнопка',
  checkbox: 'флажок',
  combobox: 'комбинированный список',
  header: 'заголовок',
  image: 'изображение',
  imagebutton: 'кнопка, изображение',
  link: 'ссылка',
  menu: 'меню',
  menuitem: 'элемент меню',
  progressbar: 'индикатор прогресса',
  radio: 'радиокнопка',
  radiogroup: 'группа радиокнопок',
  search: 'поле ввода',
  summary: 'сводка',
  switch: 'переключатель',
  tab: 'вкладка',
  tablist: 'список вкладок',
  timer: 'таймер',
  togglebutton: 'переключатель',
  toolbar: 'панель инструментов',
};
const TURNED = ['switch', 'togglebutton'];

const together = (parts: (string | false | undefined)[]) => parts.filter(Boolean).join(', ');

/** The whole text of a `Text`, which may contain others. */
export const textOf = (node: TestInstance | string): string =>
  // Screen readers read a non-breaking space as an ordinary one.
  typeof node === 'string' ? node.replaceAll('\u00a0', ' ') : node.children.map(textOf).join('');

/** What Android knows of this view itself, without its children. */
function ownWords(view: TestInstance) {
  const { type, props } = view;
  if (!isMade(view)) return '';
  const { checked, busy } = stateOf(view);
  const label = together([
    labelOf(view),
    checked === 'mixed' && 'смешано',
    busy && 'занято',
    props['aria-valuetext'] ?? props.accessibilityValue?.text,
  ]);
  if (type === 'TextInput') return props.value || label || props.placeholder || '';
  return label || (type === 'Text' ? textOf(view) : '');
}

const isRead = (view: TestInstance) => !isHidden(view) && !isFocusable(view);
const isSilent = ({ props }: TestInstance) => props.importantForAccessibility === 'no';

/** A view reads its own text, or else that of its children which aren't stops themselves. */
const wordsOf = (view: TestInstance): string =>
  (!isSilent(view) && ownWords(view)) || together(partsOf(view).filter(isRead).map(wordsOf));

function choicesOf(view: TestInstance) {
  const { selected, checked } = stateOf(view);
  const [yes, no] = TURNED.includes(roleOf(view) ?? '')
    ? ['включено', 'выключено']
    : ['отмечено', 'не отмечено'];
  return [selected && 'выбрано', typeof checked === 'boolean' && (checked ? yes : no)];
}

const unavailable = (view: TestInstance) => stateOf(view).disabled && 'недоступно';

function statesOf(view: TestInstance) {
  const { expanded } = stateOf(view);
  const opened = expanded !== undefined && (expanded ? 'развёрнуто' : 'свёрнуто');
  return [...choicesOf(view), opened, unavailable(view)];
}

type Action = { name: string; label?: string };

/** The menu has no custom action without a label, and steps only for a slider. */
export const actionsOf = (view: TestInstance): Action[] =>
  (view.props.accessibilityActions ?? []).filter(
    ({ name, label }: Action) =>
      label || (roleOf(view) === 'adjustable' && ['increment', 'decrement'].includes(name)),
  );

/** What is read when the screen reader reaches this stop. */
export function sayStop(view: TestInstance) {
  const actions = actionsOf(view).map(({ name, label }) => label ?? name);
  const said = together([
    wordsOf(view) || 'без названия',
    ROLES[roleOf(view) ?? ''],
    ...statesOf(view),
    view.props.accessibilityHint,
  ]);
  return actions.length > 0 ? `${said}; действия: ${actions.join(', ')}` : said;
}

/**
 * What is read again when it changes under the screen reader, after `BaseViewManager.java`: neither
 * `expanded` nor any text, not even the value of a slider that was moved.
 */
export const changesOf = (view: TestInstance) =>
  [...choicesOf(view), unavailable(view)].filter(Boolean);

/** Text that can be pressed within a text is a stop after it. */
const linksIn = (text: TestInstance) =>
  text.queryAll(({ type, props }) => type === 'Text' && Boolean(props.onPress));

/** All stops of the screen reader, in the order of the swipes. */
export function stopsOf(view: TestInstance, isWithinStop = false): TestInstance[] {
  if (isHidden(view)) return [];
  const canStop = isMade(view) && isFocusable(view);
  const within =
    view.type === 'Text'
      ? linksIn(view)
      : partsOf(view).flatMap((part) => stopsOf(part, isWithinStop || canStop));
  const isStop = canStop
    ? // A view that contains only other stops is skipped.
      within.length === 0 || wordsOf(view) !== ''
    : !isWithinStop && !isSilent(view) && ownWords(view) !== '';
  return isStop ? [view, ...within] : within;
}
