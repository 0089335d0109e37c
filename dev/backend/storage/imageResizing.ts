import { z } from 'zod';

import { Refusal } from '../gateway/refusal';
import type { ObjectContent } from './objectStore';

const MAX_SIDE = 2500;

const sideShape = z.coerce
  .number()
  .int()
  .positive()
  .transform((side) => Math.min(side, MAX_SIDE));

export const transformShape = z.object({
  width: sideShape.optional(),
  height: sideShape.optional(),
  resize: z.enum(['cover', 'contain', 'fill']).default('cover'),
  quality: z.coerce.number().int().min(20).max(100).default(80),
  format: z.string().optional(),
});

export type Transform = z.infer<typeof transformShape>;

/** Keeps the picture's format, unless the receiver names WebP in `accept`. */
export async function resizeImage(
  original: ObjectContent,
  transform: Transform,
  accept = '',
): Promise<ObjectContent> {
  const { default: sharp } = await import('sharp');
  const { width, height, resize, quality, format } = transform;
  const image = sharp(original.bytes)
    .rotate()
    .resize({ width, height, fit: resize === 'contain' ? 'inside' : resize, withoutEnlargement: true });

  const { data, info } = await (
    format !== 'origin' && accept.includes('image/webp')
      ? image.webp({ quality })
      : image.jpeg({ quality, force: false })
  )
    .toBuffer({ resolveWithObject: true })
    .catch(() => {
      throw new Refusal(400, 'InvalidRequest', 'The source image is invalid or unsupported for rendering');
    });
  return { ...original, bytes: data, type: `image/${info.format}` };
}
