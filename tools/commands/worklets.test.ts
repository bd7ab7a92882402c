import { existsSync, globSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { type NodePath, transformFileSync, traverse, types } from '@babel/core';

type Scope = NodePath['scope'];

const MAY_HOLD_WORKLETS = /use(Animated|Derived|Frame)|Gesture\(|'worklet'|scheduleOnUI/;

/** The scope of each file, after the Babel plugins of the phone's build. */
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

/** Whether the name refers to a function of ours that isn't a worklet. */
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

// On a phone, worklets run on the UI thread and can only call other worklets: a forgotten 'worklet'
// crashes the app. So does a small function in a worklet that captures nothing, since React
// Compiler moves it out. A browser has only one thread, so no scenario would notice.
test('worklets use no function that runs only on the JS thread', () => {
  const wrong: string[] = [];
  let worklets = 0;

  for (const file of globSync('src/**/*.{ts,tsx}')) {
    if (/\.(test|web)\.tsx?$/.test(file)) continue;
    if (!MAY_HOLD_WORKLETS.test(readFileSync(file, 'utf8'))) continue;

    open(file).path.traverse({
      // The plugin wraps each worklet in a function that gets everything that the worklet captures.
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
