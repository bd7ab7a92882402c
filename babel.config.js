// A component that React Compiler gives up on stops the build, with its file and line.
module.exports = (api) => {
  api.cache(true);
  return {
    presets: [['babel-preset-expo', { 'react-compiler': { panicThreshold: 'all_errors' } }]],
  };
};
