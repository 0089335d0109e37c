// supabase-js leaves a ten-second timer running after each disconnect, which would delay the end of the tests.
const startTimer = setTimeout;
Object.assign(globalThis, {
  setTimeout: (...args: Parameters<typeof setTimeout>) => {
    const timer: unknown = startTimer(...args);
    if (typeof timer === 'object' && timer && 'unref' in timer && typeof timer.unref === 'function')
      timer.unref();
    return timer;
  },
});

export {};
