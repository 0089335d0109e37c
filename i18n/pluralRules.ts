/** These count "0 clip" and "1,5 clip", where the others begin the plural. */
const WITH_LONG_SINGULAR = ['fr', 'pt'];

/** Which form of a text goes with a number, for the app's languages. */
export class PluralRules {
  private readonly isSingular: (count: number) => boolean;

  constructor(language: string) {
    const isLong = WITH_LONG_SINGULAR.includes(language.slice(0, 2));
    this.isSingular = isLong ? (count) => Math.abs(count) < 2 : (count) => Math.abs(count) === 1;
  }

  select(count: number) {
    return this.isSingular(count) ? 'one' : 'other';
  }

  resolvedOptions() {
    return { pluralCategories: ['one', 'other'] };
  }
}

/** The phones' JavaScript engine has none, and the texts would follow the English rules in every language. */
export function ensurePluralRules(): void {
  if (!('PluralRules' in Intl)) Object.assign(Intl, { PluralRules });
}
