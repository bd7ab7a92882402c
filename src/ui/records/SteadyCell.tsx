import { Children, type ComponentProps, isValidElement, memo, type ReactNode } from 'react';
import { type FlatListProps, View } from 'react-native';

type Props = ComponentProps<NonNullable<FlatListProps<unknown>['CellRendererComponent']>>;

/**
 * For `CellRendererComponent` of a long list of records. Each time a list draws new rows, it
 * goes through all that it already shows; this lets it pass by those whose content is the same.
 */
export const SteadyCell = memo(
  function SteadyCell({ style, onLayout, onFocusCapture, children }: Props) {
    return (
      <View style={style} onLayout={onLayout} onFocusCapture={onFocusCapture}>
        {children}
      </View>
    );
  },
  (before, after) =>
    before.style === after.style &&
    before.onLayout === after.onLayout &&
    // `onFocusCapture` is a new function each time, and all it does is name this key.
    before.cellKey === after.cellKey &&
    sameContent(before.children, after.children),
);

/** The row and, where the list has one, the line under it: the same kind with the same props. */
function sameContent(before: ReactNode, after: ReactNode): boolean {
  const [old, next] = [Children.toArray(before), Children.toArray(after)];
  return (
    old.length === next.length &&
    old.every((element, index) => {
      const other = next[index];
      return (
        isValidElement<object>(element) &&
        isValidElement<object>(other) &&
        element.type === other.type &&
        sameProps(element.props, other.props)
      );
    })
  );
}

function sameProps(before: object, after: object): boolean {
  const [old, next] = [new Map(Object.entries(before)), Object.entries(after)];
  return old.size === next.length && next.every(([name, value]) => Object.is(old.get(name), value));
}
