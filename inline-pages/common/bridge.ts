/** Exchanges messages between this page and the app, in a phone's web view and in a browser's frame. */

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage: (text: string) => void };
  }
}

export function postToApp<Message extends { type: string }>(message: Message): void {
  const text = JSON.stringify(message);
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  else window.parent.postMessage(text, '*');
}

// In a browser, the app doesn't receive the keys that are pressed in a frame.
window.addEventListener('keydown', ({ key }) => {
  if (key === 'Escape' && window.parent !== window) window.parent.postMessage(key, '*');
});

export function exposeToApp<Argument>(name: string, handler: (argument: Argument) => void): void {
  Object.assign(window, { [name]: handler });
  window.addEventListener(
    'message',
    ({ source, data }: MessageEvent<{ name?: string; json: string } | null>) => {
      if (source === window.parent && data?.name === name) handler(JSON.parse(data.json));
    },
  );
}
