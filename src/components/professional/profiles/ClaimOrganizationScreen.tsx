/*
 * Lets the user find an organization and claim it, ask for access to it, or request a new one.
 * Typing drives a delayed search, and each hit becomes an OrganizationResult card, with
 * NewOrganizationForm always below. Cards and form only build their requests; all of them are sent
 * from here, so one attempt and one refusal are shared by the whole screen. The first successful
 * request replaces everything with a confirmation.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { SearchField } from '@design/forms/SearchField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useHydrateActingIdentities } from '@/hooks/professional/useHydrateActingIdentities';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import { searchOrganizationEntities } from '@/services/professional/organizationClaims';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { NewOrganizationForm } from './NewOrganizationForm';
import { OrganizationResult, type RequestKind } from './OrganizationResult';
import { ProfileRequested } from './ProfileRequested';

const MIN_QUERY_LENGTH = 2;

export function ClaimOrganizationScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  // The result cards look through availableIdentities to recognise the user's own organizations.
  // As long as that list is empty, none of them counts as own.
  useHydrateActingIdentities();
  const [query, setQuery] = useState('');
  // Id of the one card whose access form is open. Holding a single id means that opening a second
  // card closes the first.
  const [openId, setOpenId] = useState<string | null>(null);
  // Remembers which card the message belongs to, so it appears next to the button that was
  // pressed. A null organizationId stands for the new organization form.
  const [refusal, setRefusal] = useState<{ organizationId: string | null; message: string }>();
  const [sent, setSent] = useState<RequestKind>();
  const { running, attempt } = useSingleAttempt<RequestKind>();

  // Trimmed before the delay, so adding a space at the end doesn't lead to another search. The
  // same value is the suggested name in the form below.
  const name = useDebouncedValue(query.trim());
  // Below two characters the scope is null and there is nothing to search: "a" gives null, "ab"
  // searches for "ab".
  const search = useScopedRead(name.length < MIN_QUERY_LENGTH ? null : name, () =>
    searchOrganizationEntities(name),
  );

  /** Sends a request to staff. `organizationId` is null for a new organization. */
  const sendRequest = (
    kind: RequestKind,
    organizationId: string | null,
    send: () => Promise<BackendResult<string>>,
  ) =>
    void attempt(kind, async () => {
      setRefusal(undefined);
      const result = await send();
      if (result.ok) setSent(kind);
      else setRefusal({ organizationId, message: result.error.userMessage });
    });
  // The strict comparison matters for the new organization form, which asks with null. Without a
  // refusal the left side is undefined, which is not equal to null, so the result is undefined; a
  // loose comparison would match and then read message from undefined.
  const findError = (id: string | null) => (refusal?.organizationId === id ? refusal.message : undefined);

  if (sent)
    return (
      <ProfileRequested
        icon="hourglass-outline"
        title={t('settings.claimOrganization.sentTitle')}
        body={t(`settings.claimOrganization.sent${sent}`)}
        testID="claim-organization"
      />
    );

  return (
    <Screen
      title={t('settings.claimOrganization.title')}
      onBack={() => goBackOrHome(router)}
      closed={running !== null}
      testID="claim-organization"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('settings.claimOrganization.body')}
      </Text>
      <SearchField
        value={query}
        onChangeText={setQuery}
        placeholder={t('settings.claimOrganization.searchPlaceholder')}
      />
      <InlineError message={search.error?.userMessage} onRetry={() => void search.reload()} />
      {search.status === 'loading' && <LoadingState variant="spinner" style={styles.searching} />}
      {search.data?.length === 0 && (
        <Text variant="body" color="v3TextMuted">
          {t('settings.claimOrganization.noResults')}
        </Text>
      )}
      {search.data?.map((organization) => (
        <OrganizationResult
          key={organization.id}
          organization={organization}
          isOpen={openId === organization.id}
          isBusy={running !== null}
          error={findError(organization.id)}
          onOpen={() => {
            setOpenId(organization.id);
            // A message from an earlier request would otherwise remain on screen while the user
            // fills in the form just opened.
            setRefusal(undefined);
          }}
          onSend={(kind, send) => sendRequest(kind, organization.id, send)}
        />
      ))}
      <NewOrganizationForm
        suggestedName={name}
        isBusy={running !== null}
        error={findError(null)}
        onSend={(send) => sendRequest('Profile', null, send)}
      />
    </Screen>
  );
}

// Don't fill the screen while searching, or the form below would move.
const styles = StyleSheet.create({ searching: { flexGrow: 0 } });
