// Ends a process with the one that started it, also when that one is killed: its standard input closes then.
process.stdin.on('close', () => process.exit()).resume();
process.stdin.unref();
