import type { TestInstance } from 'test-renderer';
import { isFocusable, isHidden, isMade, labelOf, partsOf, roleOf, stateOf } from './androidView';

/**
 * What Android's screen reader reads at each swipe, after `ReactAccessibilityDelegate.kt`, which follows
 * TalkBack's own source. A stop is written down as
 *
 *   «Молоко, 2 л, флажок, не отмечено, Открывает покупку; действия: Изменить»
 *
 * words, role, states, hint, and then the menu of actions. An action is named as `act` takes it: by its
 * label, or `increment` and `decrement` for a slider.
 *
 * Without a phone some things are uncertain. Here they are the way that is worse for who listens:
 * - a field with something in it says that, and no longer its label;
 * - a label on a view that is no stop is read, and then all that it holds once more;
 * - a control without a name is read as «без названия», and never guessed from its picture;
 * - a thing that is hidden for a moment only, while it moves, isn't there.
 * The order is that of the code, but for what the code itself puts into its place.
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

/** All that is written in a text, which may have others within. */
export const textOf = (node: TestInstance | string): string =>
  // What holds words together on a line is an ordinary space to whoever reads.
  typeof node === 'string' ? node.replaceAll('\u00a0', ' ') : node.children.map(textOf).join('');

/** What Android knows of this view itself, without its parts. */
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

/** A view says its own words, or else those of its parts that are no stops themselves. */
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

/** An action of one's own that has no label can't be found in the menu, nor a step on what is no slider. */
export const actionsOf = (view: TestInstance): Action[] =>
  (view.props.accessibilityActions ?? []).filter(
    ({ name, label }: Action) =>
      label || (roleOf(view) === 'adjustable' && ['increment', 'decrement'].includes(name)),
  );

/** What is read when the reader comes to this stop. */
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
 * What is read again by itself when it has changed under the reader, after `BaseViewManager.java`: it
 * keeps silent about `expanded`, and about any words, even the value of a slider that was moved.
 */
export const changesOf = (view: TestInstance) =>
  [...choicesOf(view), unavailable(view)].filter(Boolean);

/** Words within a text that can be pressed are stops after it. */
const linksIn = (text: TestInstance) =>
  text.queryAll(({ type, props }) => type === 'Text' && Boolean(props.onPress));

/** Every view at which the reader stops, in the order of the swipes. */
export function stopsOf(view: TestInstance, isWithinStop = false): TestInstance[] {
  if (isHidden(view)) return [];
  const canStop = isMade(view) && isFocusable(view);
  const within =
    view.type === 'Text'
      ? linksIn(view)
      : partsOf(view).flatMap((part) => stopsOf(part, isWithinStop || canStop));
  const isStop = canStop
    ? // What holds only other stops is passed over.
      within.length === 0 || wordsOf(view) !== ''
    : !isWithinStop && !isSilent(view) && ownWords(view) !== '';
  return isStop ? [view, ...within] : within;
}
