import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { unique } from '@/core/values/lists';
import type { PromoterUpdateShareCardData } from '@/domain/share/shareEntity';

import { CardGroup, CardLink, CardText, StoryCard } from './cardParts';

const MAX_EVENTS = 5;

export function PromoterUpdateShareCard({
  entityName,
  body,
  eventTitles = [],
  profileUrl,
}: PromoterUpdateShareCardData) {
  const { t } = useAppTranslation();
  return (
    <StoryCard>
      <CardGroup>
        <CardText variant="title" numberOfLines={2}>
          {entityName.trim() || APP_DISPLAY_NAME}
        </CardText>
        <CardText numberOfLines={6}>{body}</CardText>
      </CardGroup>
      {eventTitles.length > 0 && (
        <CardGroup>
          <CardText variant="accent">{t('promoter.shareCard.thisWeek')}</CardText>
          {unique(eventTitles)
            .slice(0, MAX_EVENTS)
            .map((title) => (
              <CardText key={title} numberOfLines={1}>
                {title}
              </CardText>
            ))}
        </CardGroup>
      )}
      <CardGroup>
        <CardText variant="accent">{t('brand.tagline')}</CardText>
        {profileUrl ? <CardLink url={profileUrl} /> : null}
      </CardGroup>
    </StoryCard>
  );
}
