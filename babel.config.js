module.exports = (api) => {
  const isTest = api.env('test');
  return {
    presets: [['babel-preset-expo', { 'react-compiler': { panicThreshold: 'none' } }]],
    plugins: isTest ? [importAsRequire] : [],
  };
};

/** The test runner loads modules in a way that has no `import()`. */
function importAsRequire({ template }) {
  const required = template.expression('Promise.resolve().then(() => require(FILE))');
  return {
    visitor: {
      Import({ parentPath }) {
        parentPath.replaceWith(required({ FILE: parentPath.node.arguments[0] }));
      },
    },
  };
}
