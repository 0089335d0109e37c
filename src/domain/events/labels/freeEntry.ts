import { foldText } from '@/core/text/fold';

const FREE_ENTRY = new Set([
  'free',
  'free entry',
  'free admission',
  'admission free',
  'no cover',
  'no cover charge',
  'complimentary admission',
  'gratis',
  'gratuito',
  'gratuita',
  'gratuit',
  'entrada gratis',
  'entrada gratuita',
  'entrada libre',
  'entrada livre',
  'admision gratuita',
  'sin costo de entrada',
  'entree gratuite',
  'entree libre',
  'admission gratuite',
  'entrada franca',
  'sem custo de entrada',
  'de graca',
]);

/** "Free until 10, then $15" doesn't count. */
export function saysFreeEntry(text: string | null | undefined): boolean {
  return FREE_ENTRY.has(
    foldText(text ?? '')
      .replace(/^#/, '')
      .replace(/[\s_-]+/g, ' ')
      .trim(),
  );
}
