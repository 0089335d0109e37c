import { showSystemSheet } from '../app/systemSheets';

export type GoogleIdentity =
  | { type: 'success'; idToken: string | null }
  | { type: 'cancelled' }
  | { type: 'failed'; code?: string; message?: string };

export const canUseGoogleSignIn: boolean = true;

export async function requestGoogleIdentity(clientIds: {
  webClientId: string;
  iosClientId?: string;
}): Promise<GoogleIdentity> {
  // Loaded on demand: the import throws in a build without the native module.
  const { GoogleSignin, isErrorWithCode } = await import('@react-native-google-signin/google-signin');
  GoogleSignin.configure(clientIds);
  if (!(await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true })))
    return { type: 'failed' };

  try {
    const response = await showSystemSheet(() => GoogleSignin.signIn());
    return response.type === 'success'
      ? { type: 'success', idToken: response.data.idToken }
      : { type: 'cancelled' };
  } catch (error) {
    return {
      type: 'failed',
      code: isErrorWithCode(error) ? error.code : undefined,
      message: error instanceof Error ? error.message : undefined,
    };
  }
}
