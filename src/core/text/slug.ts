/**
 * The runs of a-z and 0-9, lower-cased, with one separator between them. An accented letter breaks a word
 * ("São" gives "s-o"), as it does in stored keys; `foldWords` is for comparing what people type.
 */
export function slugify(text: string, separator = '-'): string {
  return (text.toLowerCase().match(/[a-z0-9]+/g) ?? []).join(separator);
}
