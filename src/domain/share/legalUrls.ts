/*
 * Holds the support address and the links to the legal pages, which all share the configured web
 * origin.
 */
import { linkSettings } from '@config/links';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

const LEGAL_BASE_URL = linkSettings.webOrigin;

export const LEGAL_SUPPORT_EMAIL = linkSettings.supportEmail;

export const LEGAL_URLS = {
  privacy: `${LEGAL_BASE_URL}/privacy`,
  terms: `${LEGAL_BASE_URL}/terms`,
  dataDeletion: `${LEGAL_BASE_URL}/data-deletion`,
  support: `${LEGAL_BASE_URL}/support`,
  childSafety: `${LEGAL_BASE_URL}/child-safety`,
  communityGuidelines: `${LEGAL_BASE_URL}/community-guidelines`,
};

export function buildLegalUrl(page: keyof typeof LEGAL_URLS): string {
  return LEGAL_URLS[page];
}

/**
 * The subject is percent-encoded because a raw `&` would start another mail field. `Help me`
 * becomes `Help%20me`.
 */
export function buildSupportMailtoUrl(subject = `${APP_DISPLAY_NAME} Support`): string {
  return `mailto:${LEGAL_SUPPORT_EMAIL}?subject=${encodeURIComponent(subject)}`;
}
