/**
 * Lets a test set the device's clock. Without this, the app corrects that clock by the time that the backend's answers carry.
 * A journey passes the function to its pages, so it must not use anything from outside.
 */
export function hideBackendClock(): void {
  const { get } = Headers.prototype;
  Headers.prototype.get = function getOther(name) {
    return name === 'date' ? null : get.call(this, name);
  };
}
