import { t } from '../i18n';
import english from '../locales/en/copy.json';
import englishCreate from '../locales/en/create.json';
import { localizedCopy } from '../localizedCopy';

/** For posting an update or a clip, and for going live. */
export const GENERAL_CREATE_COPY = localizedCopy('create.generalCreate', {
  ...englishCreate.generalCreate,
  postUpdatePlaceHint: (cityLabel: string) => t('create.generalCreate.postUpdatePlaceHint', { cityLabel }),
  postUpdateEventHint: (cityLabel: string) => t('create.generalCreate.postUpdateEventHint', { cityLabel }),
  goLiveControlSubtitle: (city: string) => t('copy.builders.visibleOnPulseNear', { city }),
});

export const CAMERA_COMPOSER_COPY = localizedCopy('create.cameraComposer', {
  ...englishCreate.cameraComposer,
  recentMediaItem: (kind?: string | null) =>
    t(kind === 'video' ? 'create.cameraComposer.recentVideo' : 'create.cameraComposer.recentPhoto'),
  livePreStartHint: (cityName: string) => t('create.cameraComposer.livePreStartHint', { cityName }),
});

/** For linking an existing event, a match or a watch place in a create form. */
export const CREATE_BACKEND_LINK_COPY = localizedCopy('copy.CREATE_BACKEND_LINK_COPY', {
  ...english.CREATE_BACKEND_LINK_COPY,
  watchPlacesInCity: (cityLabel: string) =>
    t('copy.CREATE_BACKEND_LINK_COPY.watchPlacesInCity', { cityLabel }),
});

export const CREATE_MANAGE_COPY = localizedCopy('create.manageExtras', englishCreate.manageExtras);
export const CREATE_PROMOTE_COPY = localizedCopy('create.promotion', englishCreate.promotion);
export const CREATE_PUBLISH_SUCCESS_COPY = localizedCopy(
  'copy.CREATE_PUBLISH_SUCCESS_COPY',
  english.CREATE_PUBLISH_SUCCESS_COPY,
);
export const CREATE_PUBLISH_ERROR_COPY = localizedCopy(
  'copy.CREATE_PUBLISH_ERROR_COPY',
  english.CREATE_PUBLISH_ERROR_COPY,
);

/** Shown for a create action that is switched off in this build. */
export const COMING_SOON_ALERT = localizedCopy('copy.COMING_SOON_ALERT', english.COMING_SOON_ALERT);

export const EVENT_SUBTYPE_COPY = localizedCopy(
  'create.builder.subtype.suggestions',
  englishCreate.builder.subtype.suggestions,
);
