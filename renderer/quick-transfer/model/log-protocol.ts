/** Shows developers a protocol, and lets them save it with `downloadpy()`. */
export function logProtocol(text: string, name: string | undefined): void {
  const download = () => {
    const link = document.createElement('a');
    link.href = URL.createObjectURL(new Blob([text], { type: 'text/x-python' }));
    // The time in milliseconds keeps the names of repeated downloads apart.
    link.download = `debug-${toPlainName(name ?? 'protocol name')}-${Date.now()}.py`;
    link.click();
    URL.revokeObjectURL(link.href);
  };
  // Each call replaces the function, so it saves the protocol that was logged last.
  Object.assign(window, { downloadpy: download });
  console.groupCollapsed('🧪 Quick Transfer Protocol Contents');
  console.log(text);
  console.log('💾 Or copy/paste: downloadpy()');
  console.groupEnd();
}

function toPlainName(name: string): string {
  // Runs are not merged: 'Mix 1:2' becomes 'mix_1_2', and two spaces become two underscores.
  return name.replace(/[^a-zA-Z0-9]/g, '_').toLowerCase();
}
