import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Divider } from '@design/surfaces/Divider';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveCreateCoHostPeople } from '@/domain/create/coHosts';
import type { CreateDraft } from '@/domain/create/createDraft';
import { formatCreateWhereSummary } from '@/domain/create/location/whereSummary';
import { formatCreateRsvpDeadlineSummary } from '@/domain/create/rsvpDeadline';
import { TEXT_EXTRAS } from '@/domain/create/textExtras';
import { listEventTags } from '@/domain/create/vibeTags';
import { formatCreateWhenSummary } from '@/domain/create/when/eventWhen';
import { formatDisplayTagsForUi } from '@/domain/events/labels/displayTags';
import { sanitizeEventTitleForDisplay } from '@/domain/sports/reviewSafe/wording';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { buildTitleTextStyle } from '../titleTextStyle';
import { DraftCover } from './DraftCover';

const MAX_VIBES = 4;

export function DraftPreviewCard({ draft }: { draft: CreateDraft }) {
  const { t } = useAppTranslation();
  const vibes = formatDisplayTagsForUi(listEventTags(draft)).slice(0, MAX_VIBES);
  const hostName = useProfileStore((store) => store.profile?.fanPassport.displayName)?.trim();
  const title = sanitizeEventTitleForDisplay(draft.title.trim()) || t('create.canvas.untitledEvent');
  const hosts = [
    hostName || t('common.you'),
    ...resolveCreateCoHostPeople(draft).map((host) => host.displayName),
  ];
  const facts = [
    { label: t('create.canvas.hostedBy'), value: hosts.join(', ') },
    ...TEXT_EXTRAS.map(({ addOn, field, kind }) => ({
      label: t(`create.addOns.${addOn}`),
      value:
        kind === 'deadline' && draft.rsvpDeadline
          ? formatCreateRsvpDeadlineSummary(draft.rsvpDeadline)
          : draft[field]?.trim(),
    })),
    { label: t('create.canvas.visibility'), value: t(`createSettings.${draft.visibility}`) },
  ].filter(({ value }) => value);

  return (
    <Card testID="event-preview">
      <DraftCover draft={draft} isActive style={styles.cover}>
        {draft.category && (
          <Badge tone="photo" label={t(`create.categories.${draft.category}`)} style={styles.category} />
        )}
      </DraftCover>
      <Text
        role="heading"
        variant="sectionHeading"
        style={buildTitleTextStyle(draft.titleStyleId, { size: 'preview' })}
      >
        {title}
      </Text>
      <Text variant="supporting" color="v3Accent">
        {formatCreateWhenSummary(draft)}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {formatCreateWhereSummary(draft)}
      </Text>
      {draft.description.trim() !== '' && <Text variant="body">{draft.description.trim()}</Text>}
      {vibes.length > 0 ? (
        <View style={styles.vibes}>
          {vibes.map((label) => (
            <Badge key={label} tone="neutral" label={label} />
          ))}
        </View>
      ) : (
        <Text variant="supporting" color="v3TextMuted">
          {t('create.canvas.noVibeTags')}
        </Text>
      )}
      {facts.map(({ label, value }) => (
        <View key={label} style={styles.fact}>
          <Divider />
          <Text variant="eyebrow" color="v3TextMuted">
            {label.toLocaleUpperCase()}
          </Text>
          <Text variant="supporting">{value}</Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  cover: { height: 168, borderRadius: 14 },
  category: { position: 'absolute', left: 10, bottom: 10 },
  vibes: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  fact: { gap: 6 },
});
