import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { ChipGroup } from '@design/choices/ChipGroup';
import { TextField } from '@design/forms/TextField';
import { filteredField } from '@design/keyboard/filteredField';
import { Icon } from '@design/media/Icon';
import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { PROFILE_PRONOUN_OPTIONS } from '@/domain/onboarding/profileOptions';
import { DISPLAY_NAME_MAX_LENGTH } from '@/domain/profile/editor/passportDraft';
import { sanitizeUsernameDraftInput, USERNAME_MAX_LENGTH } from '@/domain/profile/usernames';
import type { FanPassportEditor } from '@/hooks/profile/useFanPassportEditor';
import { showProfileAvatarPicker, showProfileCoverPicker } from '@/stores/profile/profilePhotoPickers';

import { AvatarWithBadge } from '../AvatarWithBadge';

const REFUSED = ['taken', 'reserved', 'invalid'];

export function IdentitySection({ draft, edit, name }: FanPassportEditor) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { coverUrl, username } = draft;

  const pickCover = () =>
    showProfileCoverPicker(
      (uri) => edit({ coverUrl: uri }),
      coverUrl ? () => edit({ coverUrl: '' }) : undefined,
    );
  const nameLine =
    name.message ??
    (name.status === 'idle'
      ? t('profile.fanPassportEdit.usernameHint')
      : t(`profile.fanPassportEdit.name.${name.status}`));
  const isRefused = REFUSED.includes(name.status);

  return (
    <>
      <View>
        <Touchable
          accessibilityLabel={t(`profile.fanPassportEdit.${coverUrl ? 'coverChangeA11y' : 'coverAddA11y'}`)}
          onPress={pickCover}
          style={styles.cover}
          testID="edit-passport-cover"
        >
          {coverUrl ? (
            <SceneImage
              source={{ uri: resizedImageUrl(coverUrl, 'hero') ?? coverUrl }}
              style={StyleSheet.absoluteFill}
            />
          ) : (
            <>
              <Icon name="image-outline" color="v3TextSecondary" />
              <Text variant="supporting" color="v3TextSecondary">
                {t('profile.fanPassportEdit.coverTapHint')}
              </Text>
            </>
          )}
        </Touchable>
        <AvatarWithBadge
          uri={draft.avatarUrl}
          name={draft.displayName}
          accessibilityLabel={t('a11y.changeProfilePhoto')}
          onPress={() => showProfileAvatarPicker((uri) => edit({ avatarUrl: uri }))}
          style={styles.avatar}
        />
      </View>
      <TextField
        label={t('profile.fanPassportEdit.displayName')}
        value={draft.displayName}
        maxLength={DISPLAY_NAME_MAX_LENGTH}
        onChangeText={(displayName) => edit({ displayName })}
      />
      <TextField
        label={t('profile.fanPassportEdit.username')}
        value={username}
        maxLength={USERNAME_MAX_LENGTH}
        autoCapitalize="none"
        autoCorrect={false}
        {...filteredField}
        hint={isRefused ? undefined : nameLine}
        error={isRefused ? nameLine : undefined}
        onChangeText={(text) => edit({ username: sanitizeUsernameDraftInput(text) })}
      />
      <ChipGroup
        title={t('profile.fanPassportEdit.pronounsOptional')}
        choices={PROFILE_PRONOUN_OPTIONS.map(({ value }, index) => ({
          value,
          label: t(`profile.fanPassportEdit.pronouns.${PRONOUN_KEYS[index] ?? 'preferNot'}`),
        }))}
        value={PROFILE_PRONOUN_OPTIONS.find(({ value }) => value === draft.pronouns)?.value}
        onChange={(pronouns) => edit({ pronouns })}
      />
    </>
  );
}

const PRONOUN_KEYS = ['heHim', 'sheHer', 'theyThem', 'preferNot'] as const;

const sheet = StyleSheet.create({
  cover: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    aspectRatio: 2.6,
    borderRadius: 18,
    overflow: 'hidden',
    backgroundColor: Colors.v3Control,
  },
  avatar: { marginTop: -40, marginLeft: 16 },
});
