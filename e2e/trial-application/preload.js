/**
 * Hands the page messaging and file paths through a shared global, which needs context isolation
 * to be off.
 */
const { ipcRenderer, webUtils } = require('electron');

globalThis.bridge = { ipc: ipcRenderer, getFilePathFrom: async file => webUtils.getPathForFile(file) };
