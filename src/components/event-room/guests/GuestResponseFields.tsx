import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { TextField } from '@design/forms/TextField';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  GUEST_ANSWERS,
  GUEST_VISIBILITIES,
  type GuestResponseDraft,
  MAX_GUEST_NAME_LENGTH,
  MAX_PLUS_ONES,
} from '@/domain/event-room/guestHub';

const ANSWER_KEYS = {
  going: 'guestHub.ownGoing',
  maybe: 'guestHub.statusMaybe',
  not_going: 'guestHub.ownNotgoing',
} as const;

type GuestResponseFieldsProps = {
  /** If true, answering "going" keeps the guest's place on the waitlist. */
  isOnWaitlist: boolean;
  draft: GuestResponseDraft;
  plusOnesAllowed: boolean;
  onChange: (fields: Partial<GuestResponseDraft>) => void;
};

export function GuestResponseFields({
  isOnWaitlist,
  draft,
  plusOnesAllowed,
  onChange: change,
}: GuestResponseFieldsProps) {
  const { t } = useAppTranslation();
  const { plusOnes } = draft;
  const names = Array.from({ length: plusOnes }, (_, seat) => draft.guestNames[seat] ?? '');

  return (
    <>
      <ChoiceRail
        look="segments"
        role="radio"
        choices={GUEST_ANSWERS.map((value) => ({
          value,
          label: t(value === 'going' && isOnWaitlist ? 'guestHub.statusOnthewaitlist' : ANSWER_KEYS[value]),
        }))}
        value={draft.status}
        onChange={(status) => change({ status })}
      />
      {plusOnesAllowed && draft.status !== 'not_going' && (
        <>
          <View style={styles.stepper}>
            <Text variant="cardTitle" style={styles.label}>
              {t('guestHub.plusOnes')}
            </Text>
            <View style={styles.controls}>
              <IconButton
                icon="remove"
                accessibilityLabel={t('guestHub.removePlusOne')}
                disabled={plusOnes === 0}
                onPress={() => change({ plusOnes: plusOnes - 1 })}
              />
              <LiveText onlyChanges variant="action" style={styles.count}>
                {plusOnes}
              </LiveText>
              <IconButton
                icon="add"
                accessibilityLabel={t('guestHub.addPlusOne')}
                disabled={plusOnes === MAX_PLUS_ONES}
                onPress={() => change({ plusOnes: plusOnes + 1 })}
              />
            </View>
          </View>
          {names.map((name, seat) => (
            <TextField
              key={seat}
              label={t('guestHub.guestName', { number: seat + 1 })}
              maxLength={MAX_GUEST_NAME_LENGTH}
              autoCapitalize="words"
              value={name}
              onChangeText={(typed) =>
                change({ guestNames: names.map((other, index) => (index === seat ? typed : other)) })
              }
            />
          ))}
        </>
      )}
      <Text variant="label" color="v3TextSecondary">
        {t('guestHub.visibilityLabel')}
      </Text>
      <ChoiceRail
        look="segments"
        role="radio"
        label={t('guestHub.visibilityLabel')}
        choices={GUEST_VISIBILITIES.map((value) => ({ value, label: t(`guestHub.visibility.${value}`) }))}
        value={draft.visibility}
        onChange={(visibility) => change({ visibility })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  label: { flexGrow: 1 },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  count: { minWidth: 28, textAlign: 'center' },
});
