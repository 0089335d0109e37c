import { CATALOG_OBJECT_NAMES, drawCatalogPicture } from '@dev/artwork/catalogPictures';

import { EVENT_IMAGES_BUCKET } from '@/domain/imagery/catalog/catalogEntry';

import type { SampleStep } from './runner/sampleContext';

export const loadCatalogPictures: SampleStep = async ({ upload }) => {
  await Promise.all(
    CATALOG_OBJECT_NAMES.map((name) =>
      upload(EVENT_IMAGES_BUCKET, name, () => drawCatalogPicture(name), 'image/jpeg'),
    ),
  );
};
