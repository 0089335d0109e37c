/**
 * Lets a test set the device's clock. Without this, the app would use the time in the backend's responses instead.
 * Returns a function that undoes this. Jest tests must call it, because Jest's test files share Node's `Headers`.
 * End-to-end tests run `hideBackendClock` inside their pages, so it must not use anything from outside.
 */
export function hideBackendClock(): () => void {
  const { get } = Headers.prototype;
  Headers.prototype.get = function (name) {
    return name === 'date' ? null : get.call(this, name);
  };
  return () => {
    Headers.prototype.get = get;
  };
}
