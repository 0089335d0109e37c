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

// It also announces, in every file, that it will one day need a newer Node.
const warn = console.warn;
console.warn = (...parts: unknown[]) => {
  if (!String(parts[0]).includes('Node.js 20 and below are deprecated')) warn(...parts);
};

export {};
