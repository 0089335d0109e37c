/**
 * Makes the app take the time from the device's clock, and not from the backend's responses. Jest tests must call the
 * returned function afterwards, because Jest's test files share Node's `Headers`. End-to-end tests run
 * `hideBackendClock` inside their pages, so it must not use anything from outside.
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
