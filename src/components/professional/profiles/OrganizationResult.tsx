/*
 * Shows one organization from the search and offers the single step that fits its state. An
 * unclaimed one can be claimed, a claimed organizer that isn't the user's own can be asked for
 * access, and other claimed ones only get an explanation. Asking for access takes two presses, as
 * the first opens AccessForm and the second sends the evidence. Which card is open and whether a
 * request is running are decided by the parent.
 */
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import { asPublicEntityType } from '@/domain/entities/publicEntity';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import {
  claimOrganizationEntity,
  type OrganizationSearchResult,
  requestOrganizerMembershipAccess,
} from '@/services/professional/organizationClaims';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';

/**
 * The values are also parts of translation keys: the claim screen builds sentProfile and
 * sentMembership from them. Renaming one means renaming its text too.
 */
export type RequestKind = 'Profile' | 'Membership';

interface OrganizationResultProps {
  organization: OrganizationSearchResult;
  isOpen: boolean;
  isBusy: boolean;
  error: string | undefined;
  onOpen: () => void;
  onSend: (kind: RequestKind, send: () => Promise<BackendResult<string>>) => void;
}

export function OrganizationResult({
  organization,
  isOpen,
  isBusy,
  error,
  onOpen,
  onSend,
}: OrganizationResultProps) {
  const { t } = useAppTranslation();
  const { id, name, entityType, cityName, isClaimed } = organization;
  // Used only for the label, which is left out when the type isn't recognised. The access rule
  // below compares the raw entityType.
  const type = asPublicEntityType(entityType);
  // Own means that one of the user's identities is of kind entity and carries this organization's
  // id.
  const isOwn = useActingIdentityStore(({ availableIdentities }) =>
    availableIdentities.some((identity) => identity.kind === 'entity' && identity.entityId === id),
  );
  // A claimed venue fails the type test and shows the contact text; the user's own organizer fails
  // the last test and shows the text for own organizations. An unclaimed entity never gets here as
  // true, so the claim button and the access form can't appear together.
  const canAsk = isClaimed && entityType === 'organizer' && !isOwn;

  return (
    <Card testID={`organization-${id}`}>
      <Text variant="cardTitle">{name}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {joinLine(
          type && t(`entityProfile.type.${type}`),
          localizeStoredCityName(cityName ?? '', null, t),
          isClaimed ? t('settings.claimOrganization.alreadyClaimed') : null,
        )}
      </Text>
      <InlineError message={error} />
      {!isClaimed && (
        <SecondaryButton
          label={t('common.claim')}
          disabled={isBusy}
          onPress={() => onSend('Profile', () => claimOrganizationEntity(id))}
        />
      )}
      {isClaimed && !canAsk && (
        <Text variant="supporting" color="v3TextMuted">
          {t(isOwn ? 'settings.claimOrganization.ownAlready' : 'settings.claimOrganization.contactOwner')}
        </Text>
      )}
      {canAsk && !isOpen && (
        <SecondaryButton
          label={t('settings.claimOrganization.requestAccess')}
          disabled={isBusy}
          onPress={onOpen}
        />
      )}
      {canAsk && isOpen && (
        <AccessForm
          isBusy={isBusy}
          onSubmit={(evidence) => onSend('Membership', () => requestOrganizerMembershipAccess(id, evidence))}
        />
      )}
    </Card>
  );
}

/**
 * Mounted only while its card is open, so the typed evidence is lost when another card is opened
 * or the result leaves the list.
 */
function AccessForm({ isBusy, onSubmit }: { isBusy: boolean; onSubmit: (evidence: string) => void }) {
  const { t } = useAppTranslation();
  const [evidence, setEvidence] = useState('');
  // Lives here rather than in the card, so the guard exists only while there is a form with text
  // to lose.
  useLeaveGuard(evidence.trim() !== '');

  return (
    <>
      <TextField
        multiline
        label={t('settings.claimOrganization.requestEvidence')}
        placeholder={t('settings.claimOrganization.requestEvidenceHint')}
        value={evidence}
        onChangeText={setEvidence}
        maxLength={2000}
      />
      <OvActionButton
        label={t('settings.claimOrganization.submitAccess')}
        disabled={!evidence.trim()}
        busy={isBusy}
        onPress={() => onSubmit(evidence)}
      />
    </>
  );
}
