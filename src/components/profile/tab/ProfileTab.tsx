import { router } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { Card } from '@design/surfaces/Card';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { AppearancePreferenceControl } from '@design/theme/AppearancePreferenceControl';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { LanguageRow } from '@/components/settings/hub/LanguageRow';
import { SignOutButton } from '@/components/settings/hub/SignOutButton';
import { SocialCounts } from '@/components/social/SocialCounts';

import { MemberSummary } from './MemberSummary';
import { PROFILE_TAB_LINKS } from './profileTabLinks';

export function ProfileTab() {
  const { t } = useAppTranslation();

  return (
    <Screen testID="profile-tab">
      <MemberSummary />
      <SocialCounts />
      <ListGroup>
        {PROFILE_TAB_LINKS.map(({ labelKey, icon, href }) => (
          <ListRow key={href} icon={icon} title={t(labelKey)} onPress={() => router.navigate(href)} />
        ))}
        <LanguageRow />
      </ListGroup>
      <Card>
        <AppearancePreferenceControl />
      </Card>
      <SignOutButton />
    </Screen>
  );
}
