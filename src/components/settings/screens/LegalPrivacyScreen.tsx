import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import type { IconName } from '@design/media/Icon';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildLegalUrl, type LEGAL_URLS } from '@/domain/share/legalUrls';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

const PAGES: readonly { page: keyof typeof LEGAL_URLS; icon: IconName }[] = [
  { page: 'privacy', icon: 'lock-closed-outline' },
  { page: 'terms', icon: 'document-text-outline' },
  { page: 'communityGuidelines', icon: 'people-outline' },
  { page: 'childSafety', icon: 'shield-checkmark-outline' },
  { page: 'dataDeletion', icon: 'trash-outline' },
  { page: 'support', icon: 'help-buoy-outline' },
];

export function LegalPrivacyScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <Screen title={t('settings.legal.title')} onBack={() => goBackOrHome(router)} testID="legal-privacy">
      <Text variant="body" color="v3TextSecondary">
        {t('settings.legal.intro')}
      </Text>
      <ListGroup>
        {PAGES.map(({ page, icon }) => (
          <ListRow
            key={page}
            role="link"
            icon={icon}
            title={t(`settings.legal.${page}`)}
            onPress={() => void openExternalUrlOrAlert(buildLegalUrl(page))}
            testID={`legal-${page}`}
          />
        ))}
      </ListGroup>
    </Screen>
  );
}
