import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function CuratedDirectoryEntry() {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <ListGroup>
      <ListRow
        icon="bookmark-outline"
        title={t('curatedLists.directoryEntry')}
        subtitle={t('curatedLists.directoryEntryHint')}
        onPress={() => router.push('/curated-directory')}
        testID="curated-directory-entry"
      />
    </ListGroup>
  );
}
