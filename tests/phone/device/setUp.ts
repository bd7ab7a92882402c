// Everything that a phone has before the app starts, in the order in which it is needed.
require('./clock');
require('./expoCore');
require('./reactNative');
require('./vault');
require('./files');
require('./network');
require('./notifications');
require('./media');
require('./doors');
require('./smallThings');
require('./eachWalk');
