/**
 * Lets a test set the device's clock. Without this, the app would use the time in the backend's answers instead.
 * End-to-end tests run this function inside their pages, so it must not use anything from outside.
 */
export function hideBackendClock(): void {
  const { get } = Headers.prototype;
  Headers.prototype.get = function (name) {
    return name === 'date' ? null : get.call(this, name);
  };
}
