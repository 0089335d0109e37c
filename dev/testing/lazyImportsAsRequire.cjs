/** Replaces `import()` with `require()`, because Jest's CommonJS runtime doesn't support `import()`. */
module.exports = function lazyImportsAsRequire({ template }) {
  const load = template.expression('Promise.resolve().then(() => require(%%source%%))');
  return {
    visitor: {
      CallExpression(path) {
        if (path.node.callee.type === 'Import') path.replaceWith(load({ source: path.node.arguments[0] }));
      },
    },
  };
};
