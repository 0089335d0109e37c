const { createTransformer } = require('babel-jest');

// Tests in plain Node need none of React Native's transforms.
module.exports = createTransformer({
  babelrc: false,
  configFile: false,
  presets: ['@babel/preset-typescript'],
  plugins: [
    ['@babel/plugin-transform-react-jsx', { runtime: 'automatic' }],
    '@babel/plugin-transform-export-namespace-from',
    '@babel/plugin-transform-modules-commonjs',
    require.resolve('./lazyImportsAsRequire.cjs'),
  ],
});
