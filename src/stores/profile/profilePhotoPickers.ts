import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';
import { pickPhoto, type PhotoPickOptions } from '@/platform/media/photoPicker';
import { explainUnreadableFile } from '@/services/media/unreadableFile';

import { showActionMenu } from '../shell/useActionMenuStore';

type PhotoChoice = Pick<PhotoPickOptions, 'source' | 'cropTo'>;

async function pick(
  choice: PhotoChoice,
  onPicked: (uri: string) => void,
  deniedBody: 'cameraBody' | 'libraryBody' | 'coverBody' = `${choice.source}Body`,
) {
  const picked = await pickPhoto(choice);
  if (picked.ok) onPicked(picked.uri);
  else if (picked.reason === 'failed') explainUnreadableFile();
  else if (picked.reason === 'permission_denied')
    showAppAlert(
      t(`profile.photoPicker.denied.${choice.source}Title`),
      t(`profile.photoPicker.denied.${deniedBody}`),
    );
}

export function showProfileAvatarPicker(onPicked: (uri: string) => void): void {
  const from = (source: PhotoChoice['source']) => () => void pick({ source, cropTo: [1, 1] }, onPicked);
  showActionMenu(t('profile.photoPicker.avatarTitle'), t('profile.photoPicker.avatarBody'), [
    { text: t('profile.photoPicker.camera'), onPress: from('camera') },
    { text: t('profile.photoPicker.library'), onPress: from('library') },
    { text: t('common.cancel'), style: 'cancel' },
  ]);
}

export function showProfileCoverPicker(onPicked: (uri: string) => void, onClear?: () => void): void {
  showActionMenu(t('profile.photoPicker.coverTitle'), t('profile.photoPicker.coverBody'), [
    {
      text: t('profile.photoPicker.library'),
      onPress: () => void pick({ source: 'library', cropTo: [13, 5] }, onPicked, 'coverBody'),
    },
    ...(onClear
      ? [{ text: t('profile.photoPicker.removeCover'), style: 'destructive' as const, onPress: onClear }]
      : []),
    { text: t('common.cancel'), style: 'cancel' },
  ]);
}
