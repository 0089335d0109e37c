/** These languages use the singular below 2 ("0 clip", "1,5 clip"). The others use it only for 1. */
const WITH_LONG_SINGULAR = ['fr', 'pt'];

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

/**
 * Replaces the browser's plural rules, which have a third form for 1,000,000 in Spanish, French and Portuguese. The texts
 * don't have this form. Phones have no rules at all.
 */
export function replacePluralRules(): void {
  Object.assign(Intl, { PluralRules });
}
