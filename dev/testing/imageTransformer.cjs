const { createHash } = require('node:crypto');

// As on a phone, a packaged picture is a number of its own.
module.exports = {
  process: (_bytes, file) => ({
    code: `module.exports = ${createHash('md5').update(file).digest().readUInt32BE()};`,
  }),
};
