/*
 * Draws the user's passport preview over a city picture: avatar, name and handle on top, then
 * badges for the city and the interests. It only displays what it is given, so the caller must
 * pass texts that are already translated.
 */
import { StyleSheet, View } from 'react-native';

import cityPicture from '@assets/entry/city.jpg';
import { Avatar } from '@design/media/Avatar';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { withAlpha } from '@design/tokens/colorValue';

import { ScenePicture } from '@/components/auth/frame/ScenePicture';

interface PassportCardProps {
  displayName: string;
  /**
   * Passed without the @, which is added when it is drawn. An empty or absent handle leaves out
   * the whole line.
   */
  handle?: string;
  cityName?: string;
  /**
   * Each label is also the React key of its badge, so the labels must differ from each other.
   */
  interests: readonly string[];
}

export function PassportCard({ displayName, handle, cityName, interests }: PassportCardProps) {
  // The city comes first and has a solid badge with an icon, which sets it apart from the
  // interests. With neither a city nor interests, the badge row is simply empty.
  return (
    <ScenePicture source={cityPicture} style={styles.card}>
      <View style={styles.identity}>
        <Avatar name={displayName} size={60} />
        <View style={styles.names}>
          <Text variant="photoTitle" numberOfLines={2}>
            {displayName}
          </Text>
          {handle ? (
            <Text variant="body" color="v3Accent">
              @{handle}
            </Text>
          ) : null}
        </View>
      </View>
      <View style={styles.badges}>
        {cityName ? <Badge tone="solid" icon="location" label={cityName} /> : null}
        {interests.map((label) => (
          <Badge key={label} tone="photo" label={label} style={styles.interest} />
        ))}
      </View>
    </ScenePicture>
  );
}

/**
 * The large top padding keeps the upper part of the picture free of text.
 */
const styles = StyleSheet.create({
  card: { gap: 14, paddingTop: 96 },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  names: { flex: 1 },
  // The picture is dark here, so a badge's normal background would not be visible.
  interest: { backgroundColor: withAlpha(AuthOnboardingColors.textPrimary, 0.16) },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
