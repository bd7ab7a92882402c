/**
 * Default imports are loaded on first use, like all others. Expo would load them at once: a phone
 * would have a sixth more code to read before the first render.
 */
function defaultsOnUse({ types: t }) {
  const isDefault = (specifier) =>
    t.isImportDefaultSpecifier(specifier) ||
    (t.isImportSpecifier(specifier) && specifier.imported.name === 'default') ||
    (t.isExportSpecifier(specifier) && specifier.local.name === 'default');

  // Metro's name for a default import. `inlineRequires` moves it to where the value is used.
  const load = (name, source) => {
    const value = t.callExpression(t.identifier('_$$_IMPORT_DEFAULT'), [t.cloneNode(source)]);
    return t.variableDeclaration('const', [t.variableDeclarator(name, value)]);
  };

  return {
    visitor: {
      Program: {
        // After the compilers, which recognise some packages by their imports.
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
  // If React Compiler can't compile a component, the build stops and names the file and line.
  const expo = { 'react-compiler': { panicThreshold: 'all_errors' } };
  if (!isBrowser) return { plugins, presets: [['babel-preset-expo', expo]] };

  // Worklets contain their own source for the phone's UI thread: 280 KB that a browser never reads.
  // Expo doesn't pass options on, so the plugin is added here, after the compiler as usual.
  const worklets = { plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] };
  return {
    plugins,
    presets: [worklets, ['babel-preset-expo', { ...expo, worklets: false, reanimated: false }]],
  };
};
