/** For Jest: Metro gives each picture, font and animation a number, and the app asks for no more. */
module.exports = { process: () => ({ code: 'module.exports = 1;' }) };
