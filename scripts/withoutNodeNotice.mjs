// Supabase's client warns of Node 20, which the app still runs on. Loaded ahead of it.
const { warn } = console;
console.warn = (...args) => {
  if (!String(args[0]).includes('Node.js 20 and below are deprecated')) warn(...args);
};
