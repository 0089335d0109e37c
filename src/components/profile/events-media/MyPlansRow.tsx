import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';

export function MyPlansRow() {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <ListGroup>
      <ListRow
        icon="calendar-outline"
        title={t('myPlansV31.title')}
        onPress={() => router.push(PROFILE_ROUTES.myPlans)}
        testID="profile-open-my-plans"
      />
    </ListGroup>
  );
}
