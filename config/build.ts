/*
 * Reads the commit, profile and push project of a build from the environment, as text.
 */
import { textSetting } from './settings';

export const buildSettings = {
  commit: textSetting('BUILD_COMMIT', process.env.EXPO_PUBLIC_BUILD_COMMIT),
  profile: textSetting('BUILD_PROFILE', process.env.EXPO_PUBLIC_BUILD_PROFILE),
  pushProjectId: textSetting('PUSH_PROJECT_ID', process.env.EXPO_PUBLIC_PUSH_PROJECT_ID),
};
