/**
 * What a file takes from another by default is loaded when it is first used, as everything else is.
 * Expo would load it at once: a sixth more for a phone to read before its first picture.
 */
function defaultsOnUse({ types: t }) {
  const isDefault = (specifier) =>
    t.isImportDefaultSpecifier(specifier) ||
    (t.isImportSpecifier(specifier) && specifier.imported.name === 'default') ||
    (t.isExportSpecifier(specifier) && specifier.local.name === 'default');

  // Metro's own word for it, which `inlineRequires` moves to where the value is used.
  const load = (name, source) => {
    const value = t.callExpression(t.identifier('_$$_IMPORT_DEFAULT'), [t.cloneNode(source)]);
    return t.variableDeclaration('const', [t.variableDeclarator(name, value)]);
  };

  return {
    visitor: {
      Program: {
        // After the compilers, which know some packages by their imports.
        exit(program) {
          for (const statement of program.get('body')) {
            const { source, specifiers } = statement.node;
            if (!source || !specifiers?.some(isDefault)) continue;
            const loaded = specifiers.filter(isDefault).flatMap((specifier) => {
              if (!t.isExportSpecifier(specifier)) return load(specifier.local, source);
              const name = program.scope.generateUidIdentifier('default');
              const passedOn = t.exportSpecifier(t.cloneNode(name), specifier.exported);
              return [load(name, source), t.exportNamedDeclaration(null, [passedOn])];
            });
            statement.node.specifiers = specifiers.filter((specifier) => !isDefault(specifier));
            if (statement.node.specifiers.length > 0) statement.insertAfter(loaded);
            else statement.replaceWithMultiple(loaded);
          }
          program.scope.crawl();
        },
      },
    },
  };
}

module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  const plugins = [defaultsOnUse];
  // A component that React Compiler gives up on stops the build, with its file and line.
  const expo = { 'react-compiler': { panicThreshold: 'all_errors' } };
  if (!isBrowser) return { plugins, presets: [['babel-preset-expo', expo]] };

  // Every worklet carries its own source for the phone's second thread: 280 KB that a browser
  // never reads. Expo passes no options on, so the plugin stands here, after the compiler as there.
  const worklets = { plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] };
  return {
    plugins,
    presets: [worklets, ['babel-preset-expo', { ...expo, worklets: false, reanimated: false }]],
  };
};
