import type { JsonNode } from 'test-renderer';

/** All visible text from top to bottom, even in covered windows. Announced: `screenReader/`. */
export function textsOf(node: JsonNode | null): string[] {
  if (node === null) return [];
  // A non-breaking space is read as an ordinary one.
  if (typeof node === 'string') return [node.replaceAll('\u00a0', ' ')];
  const { props } = node;
  const isHidden =
    props['aria-hidden'] || props.importantForAccessibility === 'no-hide-descendants';
  return isHidden ? [] : node.children.flatMap(textsOf);
}
