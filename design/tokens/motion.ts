/** Milliseconds. */
export const DURATION = {
  viewSwitch: 300,
  searchExpand: 250,
  searchCollapse: 200,
  overlaySlide: 300,
  cardEntry: 400,
  cardStagger: 100,
  notificationCardStagger: 50,
  notificationUnreadPulse: 600,
  notificationBannerSlide: 500,
  notificationPillIn: 200,
  typingDotsLoop: 900,
  sliderEntry: 300,
  sliderDismiss: 250,
  filterDrawerSlide: 300,
  filterBackdropFade: 200,
  mapPan: 400,
  bookmarkBounce: 200,
  pinTap: 300,
  buttonTap: 100,
  profileScreenPush: 300,
  profileModalPresent: 300,
  eventDetailPresent: 320,
  profileToggle: 200,
  profileXpBar: 350,
} as const;

/** Control points for `Easing.bezier`. */
export const EASING = {
  spring: [0.32, 0.72, 0, 1],
  bounce: [0.68, -0.55, 0.265, 1.55],
  smooth: [0.4, 0, 0.2, 1],
} as const;

/** Periods of looping animations, in milliseconds. */
export const LOOP = { pinPulse: 2000, liveBadge: 1500, boltFlash: 2000 } as const;
