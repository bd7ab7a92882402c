/** For Jest: Metro replaces each picture, font and animation by a number, and so does this. */
module.exports = { process: () => ({ code: 'module.exports = 1;' }) };
