import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { SettingsLink } from './settingsGroups';

interface SettingsLinkGroupProps {
  titleKey?: TranslationKey;
  links: readonly SettingsLink[];
}

export function SettingsLinkRows({ titleKey, links }: SettingsLinkGroupProps) {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <ListGroup title={titleKey && t(titleKey)}>
      {links.map(({ labelKey, detailKey, icon, href }) => (
        <ListRow
          key={labelKey}
          icon={icon}
          title={t(labelKey)}
          subtitle={detailKey && t(detailKey)}
          onPress={() => router.push(href)}
        />
      ))}
    </ListGroup>
  );
}
