import type { MapPageSettings } from '@/domain/map/page/pageHtml';

import { postToApp } from '../common/bridge';
import { createProviderMap, describeError } from '../common/providerMap';

declare const PAGE_SETTINGS: MapPageSettings;

createProviderMap(PAGE_SETTINGS, { projection: 'mercator' }).catch((error: unknown) =>
  postToApp({ type: 'MAP_ERROR', message: describeError(error) }),
);
