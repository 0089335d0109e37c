export const Spacing = {
  screenPadding: 16,
  cardGap: 12,
  cardPadding: 16,
  cardRadius: 16,
  heroRadius: 20,
  pillGap: 8,
  pillPaddingX: 16,
  pillPaddingY: 8,
  pillRadius: 999,
  sheetPadding: 20,
  avatarSm: 36,
  avatarMd: 48,
  avatarLg: 64,
  avatarXl: 80,
  profileSectionGap: 14,
  tribeCardWidth: 100,
  tribeCardHeight: 120,
  formGap: 10,
  formSectionGap: 16,
} as const;

export const MOBILE_MIN_TOUCH_TARGET = 48;

export const APP_COLUMN_MAX_WIDTH = 480;

export const HOME_CHROME_TRAILING_ICON_BUTTON = 48;

// Arguments for `rw` of `useResponsive`: percentage of the width, minimum, maximum.
export const HOME_CHROME_HORIZONTAL_PADDING = [4, 12, 16] as const;
export const HOME_CHROME_TRAILING_ICON_SIZE = [5, 18, 22] as const;
