import { existsSync, globSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { type NodePath, transformFileSync, traverse, types } from '@babel/core';

type Scope = NodePath['scope'];

const MAY_HOLD_WORKLETS = /use(Animated|Derived|Frame)|Gesture\(|'worklet'|scheduleOnUI/;

/** The names in a file, after what the phone's build does to functions. */
const files = new Map<string, Scope>();
function open(file: string): Scope {
  const known = files.get(file);
  if (known) return known;
  const built = transformFileSync(file, {
    configFile: false,
    ast: true,
    code: false,
    parserOpts: { plugins: file.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: ['react-compiler', 'react-native-worklets/plugin'],
  });
  let scope: Scope | undefined;
  traverse(built?.ast as types.File, {
    Program(program) {
      scope = program.scope;
    },
  });
  if (!scope) throw new Error(`${file} can't be read`);
  files.set(file, scope);
  return scope;
}

function imported(from: string, name: string) {
  const start = name.startsWith('@/')
    ? `src/${name.slice(2)}`
    : path.join(path.dirname(from), name);
  return ['.ts', '.tsx', '/index.ts'].map((end) => start + end).find((file) => existsSync(file));
}

/** Whether the name stands for a function of ours that is no worklet. */
function isPlainFunction(file: string, scope: Scope, name: string): boolean {
  const binding = scope.getBinding(name);
  const found = binding?.path;
  if (found?.isImportSpecifier()) {
    const { source } = found.parent as types.ImportDeclaration;
    const other = imported(file, source.value);
    const { imported: original } = found.node;
    return (
      !!other && types.isIdentifier(original) && isPlainFunction(other, open(other), original.name)
    );
  }
  if (found?.isFunctionDeclaration()) return true;
  if (!found?.isVariableDeclarator()) return false;
  const later = binding?.constantViolations.map(({ node }) =>
    types.isAssignmentExpression(node) ? node.right : null,
  );
  return [found.node.init, ...(later ?? [])].some((value) =>
    types.isIdentifier(value) ? isPlainFunction(file, scope, value.name) : types.isFunction(value),
  );
}

// On a phone, worklets run on a second thread, which can call other worklets only: a forgotten
// 'worklet' stops the app. So does a small function inside of one that captures nothing, which React
// Compiler moves out. A browser has one thread, and no scenario would notice.
test('worklets use no function that only the app thread can call', () => {
  const wrong: string[] = [];
  let worklets = 0;

  for (const file of globSync('src/**/*.{ts,tsx}')) {
    if (/\.(test|web)\.tsx?$/.test(file)) continue;
    if (!MAY_HOLD_WORKLETS.test(readFileSync(file, 'utf8'))) continue;

    open(file).path.traverse({
      // The plugin wraps each worklet in a function that hands it what it names.
      CallExpression(call) {
        const wrapper = call.get('callee');
        if (!wrapper.isFunctionExpression() || !wrapper.node.id?.name.endsWith('Factory')) return;
        worklets++;
        wrapper.traverse({
          ReferencedIdentifier(used: NodePath<types.Identifier>) {
            const { name } = used.node;
            const isHandedIn = used.scope.getBinding(name)?.scope === wrapper.scope;
            if (!isHandedIn || used.getFunctionParent() === wrapper) return;
            const isSentBack =
              types.isCallExpression(used.parent) &&
              types.isIdentifier(used.parent.callee, { name: 'scheduleOnRN' });
            if (!isSentBack && isPlainFunction(file, call.scope, name)) {
              wrong.push(`${file}: ${name}`);
            }
          },
        } as Parameters<typeof wrapper.traverse>[0]);
      },
    });
  }

  expect(wrong).toEqual([]);
  expect(worklets).toBeGreaterThan(100);
}, 180_000);
