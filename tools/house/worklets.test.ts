import { existsSync, globSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { type NodePath, transformFileSync, traverse, types } from '@babel/core';

type Scope = NodePath['scope'];

/** What a file holds once its worklets are marked, as in the phone's build. */
const files = new Map<string, Scope>();
function open(file: string): Scope {
  const known = files.get(file);
  if (known) return known;
  const built = transformFileSync(file, {
    configFile: false,
    ast: true,
    code: false,
    parserOpts: { plugins: file.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: ['react-native-worklets/plugin'],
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
  const found = scope.getBinding(name)?.path;
  if (found?.isImportSpecifier()) {
    const { source } = found.parent as types.ImportDeclaration;
    const other = imported(file, source.value);
    const { imported: original } = found.node;
    return (
      !!other && types.isIdentifier(original) && isPlainFunction(other, open(other), original.name)
    );
  }
  if (found?.isVariableDeclarator()) return types.isFunction(found.node.init);
  return found?.isFunctionDeclaration() ?? false;
}

// On a phone, worklets run on a second thread, which knows only other worklets. A browser has one
// thread, so no scenario would miss a forgotten 'worklet'.
test('worklets call nothing that only the app thread knows', () => {
  const wrong: string[] = [];
  let worklets = 0;

  for (const file of globSync('src/**/*.{ts,tsx}')) {
    if (/\.(test|web)\.tsx?$/.test(file)) continue;
    if (!/reanimated|worklet|gesture-handler/.test(readFileSync(file, 'utf8'))) continue;

    open(file).path.traverse({
      // The plugin wraps each worklet in a function that hands it what it names.
      CallExpression(call) {
        const wrapper = call.get('callee');
        if (!wrapper.isFunctionExpression() || !wrapper.node.id?.name.endsWith('Factory')) return;
        worklets++;
        wrapper.traverse({
          CallExpression({ node: { callee }, scope }) {
            if (!types.isIdentifier(callee)) return;
            const isHandedIn = scope.getBinding(callee.name)?.scope === wrapper.scope;
            if (isHandedIn && isPlainFunction(file, call.scope, callee.name)) {
              wrong.push(`${file}: ${callee.name}`);
            }
          },
        });
      },
    });
  }

  expect(wrong).toEqual([]);
  expect(worklets).toBeGreaterThan(100);
});
