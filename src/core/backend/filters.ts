// Text from outside must match literally, and never act as a wildcard or as part of the filter.

/**
 * For `.ilike(column, pattern)`. The REST API treats "*" like "%" and can't escape it. So "*" becomes "_", which
 * matches any single character. So do quotes and dashes, because an iPhone types them curved and long.
 */
export function escapeLikePattern(text: string): string {
  return text.replace(/[\\%_]/g, '\\$&').replace(/[*'‘’"“”–—-]/g, '_');
}

export function containsPattern(text: string): string {
  return `%${escapeLikePattern(text)}%`;
}

/** For a value inside `.or()`, where commas, dots and brackets are part of the syntax. */
export function quoteFilterValue(value: string): string {
  return `"${value.replace(/[\\"]/g, '\\$&')}"`;
}

/** For `.or()`. */
export function anyColumnContains(columns: readonly string[], text: string): string {
  const pattern = quoteFilterValue(containsPattern(text));
  return columns.map((column) => `${column}.ilike.${pattern}`).join(',');
}

/** For `column.in.<list>` inside `.or()`, and for `.not(column, 'in', list)`. */
export function quoteFilterList(values: readonly string[]): string {
  return `(${values.map(quoteFilterValue).join(',')})`;
}
