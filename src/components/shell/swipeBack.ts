/**
 * Options for a screen that handles swipes to the right itself. From iOS 26 on, such a swipe goes back wherever it
 * starts (`isFullScreenSwipeEffectivelyEnabled` in react-native-screens). With these options, it must start at the
 * screen's edge, as on earlier versions.
 */
export const SWIPES_BACK_FROM_EDGE = { gestureResponseDistance: { end: 40 } };
