const ALIASES: Readonly<Record<string, string>> = {
  wburg: 'williamsburg',
  jc: 'jersey city',
  gdl: 'guadalajara',
  mty: 'monterrey',
  mtl: 'montreal',
};
const ALIAS = new RegExp(`\\b(?:${Object.keys(ALIASES).join('|')})\\b`, 'gi');

/** "TO" means Toronto, but not in a query of several words in capitals, such as "THINGS TO DO". */
export function expandAreaAliases(query: string): string {
  const isShouted = /\s/.test(query.trim()) && query === query.toUpperCase();
  const expanded = query.replace(ALIAS, (alias) => ALIASES[alias.toLowerCase()] ?? alias);
  return isShouted ? expanded : expanded.replace(/\bTO\b/g, 'toronto');
}
