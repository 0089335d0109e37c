import { linkSettings } from '@config/links';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

const LEGAL_URL_PATHS = {
  privacy: '/privacy',
  terms: '/terms',
  dataDeletion: '/data-deletion',
  support: '/support',
  childSafety: '/child-safety',
  communityGuidelines: '/community-guidelines',
};

export function buildLegalUrl(page: keyof typeof LEGAL_URL_PATHS): string {
  return linkSettings.webOrigin + LEGAL_URL_PATHS[page];
}

export function buildSupportMailtoUrl(subject = `${APP_DISPLAY_NAME} Support`): string {
  return `mailto:${linkSettings.supportEmail}?subject=${encodeURIComponent(subject)}`;
}
