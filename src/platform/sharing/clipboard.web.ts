import type * as Adapter from './clipboard';

/** The older way to copy. Some browsers inside other apps allow only this one. */
function copyByCommand(text: string): boolean {
  let isCopied = false;
  const fill = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text);
    event.preventDefault();
    isCopied = true;
  };
  document.addEventListener('copy', fill, { capture: true });
  const isAllowed = document.execCommand('copy');
  document.removeEventListener('copy', fill, { capture: true });
  return isAllowed && isCopied;
}

// Don't use expo-clipboard here. It also reports success if the browser has refused.
export const writeClipboardText: typeof Adapter.writeClipboardText = async (text) => {
  try {
    if (typeof text === 'string') await navigator.clipboard.writeText(text);
    else await navigator.clipboard.write([new ClipboardItem({ 'text/plain': text })]);
    return true;
  } catch {
    return Promise.resolve(text).then(copyByCommand, () => false);
  }
};
