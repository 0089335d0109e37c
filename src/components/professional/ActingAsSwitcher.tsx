/*
 * Shows which identity a member is acting as and lets them switch to another through a sheet. The
 * identities and the active one come from a shared store, and a choice is written back there by
 * key, so the component itself only remembers whether the sheet is open. With no second identity
 * to choose, it draws its children or nothing.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { ChoiceSheet } from '@design/forms/ChoiceSheet';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useActingIdentityStore, useActiveIdentity } from '@/stores/auth/useActingIdentityStore';

interface ActingAsSwitcherProps {
  prompt?: string;
  /**
   * Shown if the member can act only as themselves. It takes up the height of the switcher, so that nothing moves when
   * another identity is loaded and the switcher replaces it.
   */
  children?: ReactNode;
  /**
   * The sheet's id is built from this by adding "-sheet", so two switchers on one screen need
   * different ids.
   */
  testID?: string;
}

export function ActingAsSwitcher({ prompt, children, testID = 'acting-as-switcher' }: ActingAsSwitcherProps) {
  const { t } = useAppTranslation();
  const identities = useActingIdentityStore((store) => store.availableIdentities);
  const setActiveKey = useActingIdentityStore((store) => store.setActiveKey);
  const active = useActiveIdentity();
  const [isOpen, setOpen] = useState(false);
  // This return has to stay below the hooks, because the list can grow from one identity to
  // several and React needs the same hooks to run on each render.
  if (identities.length <= 1) return children ? <View style={styles.place}>{children}</View> : null;
  // A prompt made up of spaces counts as missing and falls back to the translated default. The
  // result labels the trigger and is also the sheet's subtitle.
  const label = prompt?.trim() || t('identity.postingAs');

  return (
    <>
      <Touchable onPress={() => setOpen(true)} style={styles.trigger} testID={testID}>
        <Text variant="label" numberOfLines={1} style={styles.label}>
          {`${label} · ${active.label}`}
        </Text>
        <Icon name="chevron-down" size={16} color="v3Accent" />
      </Touchable>
      <ChoiceSheet
        visible={isOpen}
        title={t('identity.switcher.title')}
        subtitle={label}
        onClose={() => setOpen(false)}
        value={active.key}
        onChange={setActiveKey}
        searchAbove={5}
        choices={identities.map(({ key, kind, label: name }) => ({
          value: key,
          label: name,
          note: t(`identity.switcher.${kind}Detail`),
          icon: kind === 'person' ? 'person-outline' : 'people-outline',
          testID: `acting-as-${key}`,
        }))}
        testID={`${testID}-sheet`}
      />
    </>
  );
}

const styles = StyleSheet.create({
  place: { justifyContent: 'center', minHeight: MOBILE_MIN_TOUCH_TARGET },
  trigger: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: MOBILE_MIN_TOUCH_TARGET },
  label: { flexShrink: 1 },
});
