import { StyleSheet, View } from 'react-native';

import type { ProfileShareCardData } from '@/domain/share/shareEntity';
import { normalizeProfileUsername } from '@/domain/share/shareUrls';

import { CardLink, CardText, StoryCard } from './cardParts';
import { EventShareQrPreview } from './EventShareQrCard';

export function ProfileShareCard({ displayName, username, cityLine, profileUrl }: ProfileShareCardData) {
  const handle = normalizeProfileUsername(username);
  return (
    <StoryCard>
      <View style={styles.identity}>
        <EventShareQrPreview url={profileUrl} size={560} />
        <CardText variant="title" numberOfLines={2} style={styles.name}>
          {displayName}
        </CardText>
        {handle ? <CardText variant="accent">@{handle}</CardText> : null}
        {cityLine ? <CardText numberOfLines={1}>{cityLine}</CardText> : null}
      </View>
      <CardLink url={profileUrl} />
    </StoryCard>
  );
}

const styles = StyleSheet.create({
  identity: { alignItems: 'center', gap: 20 },
  name: { marginTop: 48, textAlign: 'center' },
});
