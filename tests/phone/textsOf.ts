import type { JsonNode } from 'test-renderer';

/** Everything that is written, from top to bottom, under other windows, too. `screenReader/` tells what is heard. */
export function textsOf(node: JsonNode | null): string[] {
  if (node === null) return [];
  // What holds words together on a line is an ordinary space to whoever reads.
  if (typeof node === 'string') return [node.replaceAll('\u00a0', ' ')];
  const { props } = node;
  const isHidden =
    props['aria-hidden'] || props.importantForAccessibility === 'no-hide-descendants';
  return isHidden ? [] : node.children.flatMap(textsOf);
}
