import type { JsonNode } from 'test-renderer';

/** Everything that can be read on a screen, from top to bottom, as a screen reader would go. */
export function textsOf(node: JsonNode | null): string[] {
  if (node === null) return [];
  if (typeof node === 'string') return [node];
  const { props } = node;
  const isHidden =
    props['aria-hidden'] || props.importantForAccessibility === 'no-hide-descendants';
  return isHidden ? [] : node.children.flatMap(textsOf);
}
