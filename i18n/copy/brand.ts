// The product's own terms, which are the same in every language.

export const APP_DISPLAY_NAME = 'Oravine';
export const BRAND_MONOGRAM = 'OV';
export const BRAND_TAGLINE_SECONDARY = `Find ${APP_DISPLAY_NAME}.`;
export const BRAND_ENTER_CTA = `Enter ${APP_DISPLAY_NAME}`;

// Placeholders for a name that isn't known.
export const BRAND_DEFAULT_DISPLAY_NAME = `${APP_DISPLAY_NAME} User`;
export const BRAND_DEFAULT_USERNAME = '@oravine';
export const BRAND_MEMBER_FALLBACK = `${APP_DISPLAY_NAME} member`;
export const BRAND_CREATOR_HOST_NAME = `${APP_DISPLAY_NAME} Creator`;
