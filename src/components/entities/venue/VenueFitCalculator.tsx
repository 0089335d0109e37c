import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { LiveRegion } from '@design/states/LiveRegion';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { readNumeric } from '@/core/values/read';
import {
  VENUE_AGE_POLICIES,
  VENUE_SPACE_TYPES,
  type VenueAgePolicy,
  type VenueFitResult,
  type VenueSpaceType,
} from '@/domain/entities/venueDiscovery';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { calculateVenueFit } from '@/services/entities/venueDiscovery';

/** Checks whether an event that an artist or promoter is planning suits the venue. */
export function VenueFitCalculator({ watchPlaceId }: { watchPlaceId: string }) {
  const { t } = useAppTranslation();
  const [genres, setGenres] = useState('');
  const [attendance, setAttendance] = useState('');
  const [agePolicy, setAgePolicy] = useState<VenueAgePolicy>();
  const [spaceType, setSpaceType] = useState<VenueSpaceType>();
  const [answer, setAnswer] = useState<VenueFitResult | 'none' | 'failed'>();
  const { running, attempt } = useSingleAttempt<'check'>();
  const isFilled = [genres.trim(), attendance.trim(), agePolicy, spaceType].some(Boolean);

  const check = () =>
    attempt('check', async () => {
      const result = await calculateVenueFit(watchPlaceId, {
        genres: genres.split(','),
        expectedAttendance: readNumeric(attendance),
        agePolicy,
        spaceType,
      });
      setAnswer(result.ok ? (result.data ?? 'none') : 'failed');
    });

  return (
    <Card style={styles.card} testID="entity-venue-fit-calculator">
      <Text role="heading" variant="cardTitle">
        {t('entityProfile.venueFit.title')}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('entityProfile.venueFit.criteriaHelp')}
      </Text>
      <TextField
        label={t('entityProfile.venueFit.genres')}
        placeholder={t('entityProfile.venueFit.genresPlaceholder')}
        value={genres}
        onChangeText={setGenres}
        testID="venue-fit-genres"
      />
      <TextField
        label={t('entityProfile.venueFit.attendancePlaceholder')}
        keyboardType="number-pad"
        maxLength={6}
        value={attendance}
        onChangeText={(typed) => setAttendance(typed.replace(/\D/g, ''))}
        testID="venue-fit-attendance"
      />
      <ChipGroup
        label={t('entityProfile.venueFit.agePolicy')}
        choices={VENUE_AGE_POLICIES.map((value) => ({
          value,
          label: t(`entityProfile.venueFacts.age.${value}`),
        }))}
        value={agePolicy}
        onChange={(value) => setAgePolicy(value === agePolicy ? undefined : value)}
      />
      <ChipGroup
        label={t('entityProfile.venueFit.spaceType')}
        choices={VENUE_SPACE_TYPES.map((value) => ({
          value,
          label: t(`entityProfile.venueFacts.space.${value}`),
        }))}
        value={spaceType}
        onChange={(value) => setSpaceType(value === spaceType ? undefined : value)}
      />
      <OvActionButton
        tone="secondary"
        label={t('entityProfile.venueFit.check')}
        disabled={!isFilled}
        busy={running !== null}
        onPress={() => void check()}
        testID="venue-fit-check"
      />
      {answer === 'failed' && <InlineError message={t('errors.couldNotLoad')} />}
      {answer === 'none' && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('entityProfile.venueFit.unknown')}
        </Text>
      )}
      {typeof answer === 'object' && (
        <LiveRegion says={[`${answer.score}%`]} testID="venue-fit-result">
          <Text variant="display" color="v3Accent">
            {answer.score}%
          </Text>
          <Text variant="supporting" color="v3TextSecondary">
            {t('entityProfile.venueFit.signalCount', { count: answer.evaluatedSignals })}
          </Text>
        </LiveRegion>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
