import { SaveFormat } from 'expo-image-manipulator';
import { Platform } from 'react-native';

/** A JPEG can't be transparent. iOS fills the transparent parts of a picture with white, but Android with black. */
export const chooseSaveFormat = (uri: string): SaveFormat =>
  Platform.OS === 'android' && /\.(png|webp)$/i.test(uri) ? SaveFormat.WEBP : SaveFormat.JPEG;
