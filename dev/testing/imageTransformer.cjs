const { createHash } = require('node:crypto');

// As on a phone, each packaged picture is represented by its own number.
module.exports = {
  process: (_bytes, file) => ({
    code: `module.exports = ${createHash('md5').update(file).digest().readUInt32BE()};`,
  }),
};
