import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type FestivalTicketOffer, formatTicketOfferLabel } from '@/domain/event-detail/ticketOffers';
import { resolveFestivalPassesUrl } from '@/domain/events/categories/eventClassification';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';
import { useEventDetailScopedResource } from '@/hooks/event-detail/useEventDetailScopedResource';
import { fetchFestivalTicketOffers } from '@/services/event-detail/ticketOffers';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { PageSection } from '../frame/PageSection';

const NO_OFFERS: FestivalTicketOffer[] = [];

async function readOffers(festivalId: string) {
  const { offers, error } = await fetchFestivalTicketOffers(festivalId);
  if (error) throw new Error(error);
  return offers;
}

export function FestivalTicketsAccessSection({ parentEventId }: { parentEventId: string }) {
  const { t } = useAppTranslation();
  const offers = useEventDetailScopedResource(parentEventId, readOffers, NO_OFFERS).value;
  if (offers.length === 0) return null;

  const passesUrl = resolveFestivalPassesUrl({ id: parentEventId, isFestivalHub: true });
  return (
    <PageSection
      title={t('festivalHub.ticketsAccess')}
      subtitle={t('festivalHub.ticketsAccessBody')}
      testID="festival-tickets-access"
    >
      <ListGroup>
        {offers.map(({ id, title, ticketUrl, sourceUrl }) => {
          const url = [passesUrl, ticketUrl, sourceUrl].find(isSafeExternalHttpUrl);
          return (
            <ListRow
              key={id}
              role="link"
              icon="ticket-outline"
              title={translateKnownCopy(formatTicketOfferLabel(title), t)}
              numberOfLines={2}
              value={url && t('festivalHub.getTickets')}
              disabled={!url}
              onPress={() => void openExternalUrlOrAlert(url)}
              testID={`festival-ticket-offer-${id}`}
            />
          );
        })}
      </ListGroup>
    </PageSection>
  );
}
