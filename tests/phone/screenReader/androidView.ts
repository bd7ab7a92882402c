import { StyleSheet } from 'react-native';
import type { TestInstance } from 'test-renderer';

/** What Android's own view knows of a component, after React Native's `View.js` and its Kotlin. */

/** These translate `aria-…` for Android. On others, such as `ScrollView`, it is ignored. */
const KNOW_ARIA = ['View', 'Text', 'TextInput', 'Image'];
const ROLE_OF_ARIA: Record<string, string> = {
  heading: 'header',
  img: 'image',
  searchbox: 'search',
  slider: 'adjustable',
};
const ROLE_OF_TYPE: Record<string, string> = {
  TextInput: 'search',
  Image: 'image',
  ActivityIndicator: 'progressbar',
};
const CLICKED_BY_ROLE = ['button', 'imagebutton', 'togglebutton'];

function styleOf({ props }: TestInstance): Record<string, unknown> {
  // Reanimated changes a view without React, and gives tests its present style here.
  return { ...StyleSheet.flatten(props.style), ...props.jestAnimatedStyle?.value };
}

/** The position of a view that is placed absolutely, as the rows of a long list are. */
function topOf(view: TestInstance) {
  const { position, top } = styleOf(view);
  return position === 'absolute' && typeof top === 'number' ? top : null;
}

/** Android reads from top to bottom. */
export function partsOf(view: TestInstance) {
  const parts = view.children.filter((child) => typeof child !== 'string');
  const tops = new Map(parts.map((part) => [part, topOf(part)]));
  const isPlaced = parts.every((part) => tops.get(part) !== null);
  return isPlaced ? parts.sort((a, b) => Number(tops.get(a)) - Number(tops.get(b))) : parts;
}

/** Of a stack of screens only the top one is read, and of the tabs only the open one. */
function isCovered(view: TestInstance) {
  const { type, props, parent } = view;
  if (type !== 'RNSScreen') return false;
  const isInStack = parent?.type === 'RNSScreenStack';
  return isInStack ? parent.children.at(-1) !== view : props.activityState === 0;
}

export function isHidden(view: TestInstance) {
  const { type, props } = view;
  const { display, opacity } = styleOf(view);
  return (
    (props['aria-hidden'] === true && KNOW_ARIA.includes(type)) ||
    props.importantForAccessibility === 'no-hide-descendants' ||
    display === 'none' ||
    opacity === 0 ||
    isCovered(view)
  );
}

const FORMS_BY_STYLE =
  /^(background|border\w*Width|boxShadow|elevation|filter|opacity|outlineWidth|overflow|shadowColor|transform$|zIndex)/;
const FORMS_NOTHING: unknown[] = [undefined, null, 'transparent', 'visible', 1];
const FORMS_BY_PROP =
  /^(testID|nativeID|id|accessibilityViewIsModal|importantForAccessibility|on(Click|MoveShould|Pointer|Responder|StartShould|Touch)\w*)$/;

/**
 * Android never creates a `View` that only arranges others, so the props of such a view are lost,
 * such as its label. After `ViewShadowNode.cpp`.
 */
export function isMade(view: TestInstance) {
  const { type, props } = view;
  const forms = (known: object, by: RegExp) =>
    Object.entries(known).some(([name, value]) => by.test(name) && !FORMS_NOTHING.includes(value));
  return (
    type !== 'View' ||
    props.collapsable === false ||
    props.accessible === true ||
    isClickable(view) ||
    ['none', 'box-only'].includes(props.pointerEvents) ||
    forms(props, FORMS_BY_PROP) ||
    forms(styleOf(view), FORMS_BY_STYLE)
  );
}

export function roleOf({ type, props }: TestInstance): string | undefined {
  if (props.role) return ROLE_OF_ARIA[props.role] ?? props.role;
  const isLink = type === 'Text' && props.onPress;
  return props.accessibilityRole ?? (isLink ? 'link' : ROLE_OF_TYPE[type]);
}

/** A window has no label, whatever it is given. */
export const labelOf = ({ type, props }: TestInstance): string | undefined =>
  type === 'Modal' ? undefined : (props['aria-label'] ?? props.accessibilityLabel ?? props.alt);

/** Whether Android sends it presses. `tabIndex={-1}` removes the listener. */
export function isClickable({ type, props }: TestInstance) {
  if (type !== 'View') return Boolean(props.onPress);
  return props.tabIndex === undefined ? props.focusable === true : props.tabIndex === 0;
}

export function isFocusable(view: TestInstance) {
  const { type, props } = view;
  if (props.importantForAccessibility === 'no') return false;
  if (type === 'TextInput') return props.accessible !== false;
  return (
    (props.accessible ?? false) || isClickable(view) || CLICKED_BY_ROLE.includes(roleOf(view) ?? '')
  );
}

type State = { selected?: boolean; checked?: boolean | 'mixed'; expanded?: boolean };

export function stateOf({ props }: TestInstance): State & { disabled?: boolean; busy?: boolean } {
  const { accessibilityState } = props;
  const state = (name: string) => props[`aria-${name}`] ?? accessibilityState?.[name];
  return {
    selected: state('selected'),
    checked: state('checked'),
    expanded: state('expanded'),
    busy: state('busy'),
    disabled: state('disabled') || props.disabled || props.editable === false,
  };
}
