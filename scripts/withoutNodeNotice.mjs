// Hides the warning of Supabase's client about Node 20, which the app still supports. Load this file before the client.
const { warn } = console;
console.warn = (...args) => {
  if (!String(args[0]).includes('Node.js 20 and below are deprecated')) warn(...args);
};
