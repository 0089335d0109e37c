import { useFocusEffect } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { hasHomeCity } from '@/domain/profile/profileLocation';
import { normalizeProfileUsername } from '@/domain/share/shareUrls';
import { useProfileStore } from '@/stores/profile/useProfileStore';

function loadProfile() {
  void useProfileStore.getState().loadProfile();
}

export function MemberSummary() {
  const { t } = useAppTranslation();
  const passport = useProfileStore((state) => state.profile?.fanPassport);
  useFocusEffect(loadProfile);

  const username = normalizeProfileUsername(passport?.username);
  const city = hasHomeCity(passport?.location) ? passport?.location.city : undefined;

  return (
    <View style={styles.summary}>
      <Avatar uri={passport?.avatarUrl} name={passport?.displayName} size={88} style={styles.avatar} />
      <Text role="heading" variant="screenTitle" style={styles.name}>
        {passport?.displayName ?? t('tabs.profile')}
      </Text>
      {username ? (
        <Text variant="body" color="v3TextSecondary">
          @{username}
        </Text>
      ) : null}
      {city ? (
        <View style={styles.city}>
          <Icon name="location-outline" size={16} color="v3Accent" />
          <Text variant="navigation" color="v3Accent">
            {localizeStoredCityName(city, passport?.location.locationKey, t)}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { alignItems: 'center', paddingTop: 28, paddingBottom: 8 },
  avatar: { marginBottom: 12 },
  name: { alignSelf: 'stretch', textAlign: 'center' },
  city: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 6 },
});
