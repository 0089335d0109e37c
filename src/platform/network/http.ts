/** The device's connection, as the backend client uses it. */
export const httpFetch: typeof fetch = (input, init) => fetch(input, init);
