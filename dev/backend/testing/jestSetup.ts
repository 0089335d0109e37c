// supabase-js leaves a ten-second timer behind at every disconnect, which would hold up the run's end.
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
