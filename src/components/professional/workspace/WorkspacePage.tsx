import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { Screen } from '@design/layout/Screen';
import { V6ScreenIntro } from '@design/layout/V6ScreenIntro';
import { Icon, type IconName } from '@design/media/Icon';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { OvEyebrow } from '@design/text/Eyebrow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

export interface WorkspaceAction {
  label: string;
  icon: IconName;
  onPress: () => void;
}

export interface WorkspaceGroup {
  heading?: string;
  text?: string;
  primary?: WorkspaceAction;
  others: readonly WorkspaceAction[];
}

interface WorkspacePageProps {
  cue: string;
  eyebrow: string;
  title: string;
  subtitle: string;
  groups: readonly WorkspaceGroup[];
  onSwitch: () => void;
  onExplore: () => void;
}

export function WorkspacePage({ cue, groups, onSwitch, onExplore, ...intro }: WorkspacePageProps) {
  const { t } = useAppTranslation();

  return (
    <Screen testID="workspace">
      <View style={styles.top}>
        <OvEyebrow tone="secondary">{cue}</OvEyebrow>
        <Touchable onPress={onSwitch} style={styles.switch} testID="workspace-switch">
          <Text variant="navigation" color="v3Accent">
            {t('organizerWorkspace.switch')}
          </Text>
          <Icon name="chevron-down" size={16} color="v3Accent" />
        </Touchable>
      </View>
      <V6ScreenIntro {...intro} style={styles.intro} />
      {groups.map(({ heading, text, primary, others }, index) => (
        <Fragment key={heading ?? index}>
          {heading && <SectionHeader title={heading} />}
          {text && (
            <Text variant="body" color="v3TextSecondary">
              {text}
            </Text>
          )}
          {primary && <OvActionButton label={primary.label} icon={primary.icon} onPress={primary.onPress} />}
          {others.length > 0 && (
            <ListGroup>
              {others.map(({ label, icon, onPress }) => (
                <ListRow key={label} icon={icon} title={label} onPress={onPress} />
              ))}
            </ListGroup>
          )}
        </Fragment>
      ))}
      <ListGroup>
        <ListRow
          icon="compass-outline"
          title={t('organizerWorkspace.explore')}
          onPress={onExplore}
          testID="workspace-explore"
        />
      </ListGroup>
    </Screen>
  );
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  switch: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: MOBILE_MIN_TOUCH_TARGET },
  intro: { paddingHorizontal: 0 },
});
