/*
 * Lays out the create tab: a hero, a grid of general create actions, the matchday tiles, further
 * ways to start, and the member's events. The general tiles all go through one start handler that
 * gets the tile's id, while the sections below bring their own navigation. The studio handler is
 * shared by the events header and the events list.
 */
import { StyleSheet, View } from 'react-native';

import crowdPicture from '@assets/images/welcome-crowd-background.jpg';
import { Screen } from '@design/layout/Screen';
import type { IconName } from '@design/media/Icon';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { SectionHeader } from '@design/text/SectionHeader';
import { useCityEdition } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PendingSceneMedia } from '@/components/media/PendingSceneMedia';
import type { GeneralCreateActionId } from '@/domain/create/createActions';
import { cityEditionPhoto } from '@/domain/imagery/sources/editionPhotos';
import { useOpenStudio } from '@/hooks/create/useOpenStudio';
import { useStartGeneralCreate } from '@/hooks/create/useStartGeneralCreate';

import { CreateTabEvents } from './CreateTabEvents';
import { CreateTabMatchday } from './CreateTabMatchday';
import { CreateTabWays } from './CreateTabWays';
import { ShareAction } from './ShareAction';

/**
 * Each id serves as the action to start, as part of the translation keys and as part of the test
 * ID. For example, `go_live` reads `create.actions.go_live.title` and gives
 * `create-action-go_live`, so a new entry also needs its title and caption texts.
 */
const TILES: readonly { id: GeneralCreateActionId; icon: IconName }[] = [
  { id: 'create_event', icon: 'calendar-outline' },
  { id: 'story_clip', icon: 'camera-outline' },
  { id: 'add_highlight', icon: 'sparkles-outline' },
  { id: 'go_live', icon: 'radio-outline' },
  { id: 'post_update', icon: 'chatbubble-ellipses-outline' },
  { id: 'curated_list', icon: 'list-outline' },
];

export function CreateTabExperience() {
  const { t } = useAppTranslation();
  const onStartGeneralCreate = useStartGeneralCreate();
  // While the studio is opening, the section header gets no action, so it can't start a second
  // opening.
  const { isOpening, onOpenStudio } = useOpenStudio();

  // `useCityEdition` is a hook called inside the JSX. That works because nothing returns before
  // this point; an early return above would change the order of hooks between renders.
  return (
    <Screen testID="create-tab">
      <OvV6EditorialHero
        title={t('create.tab.title')}
        subtitle={t('create.tab.subtitle')}
        source={cityEditionPhoto(useCityEdition(), 'create', crowdPicture)}
        minHeight={176}
      />
      <View style={styles.tiles}>
        {TILES.map(({ id, icon }) => (
          <ShareAction
            key={id}
            label={t(`create.actions.${id}.title`)}
            caption={t(`create.actions.${id}.caption`)}
            icon={icon}
            onPress={() => onStartGeneralCreate(id)}
            testID={`create-action-${id}`}
          />
        ))}
      </View>
      <CreateTabMatchday />
      <CreateTabWays />
      <PendingSceneMedia surface="create_tab" />
      <SectionHeader
        title={t('create.tab.eventsTitle')}
        actionLabel={t('create.tab.studio')}
        onAction={isOpening ? undefined : onOpenStudio}
        style={styles.section}
        testID="create-tab-studio"
      />
      <CreateTabEvents onOpenStudio={onOpenStudio} />
    </Screen>
  );
}

/**
 * The tiles set their own width, and the row wraps them within the 12-point gap.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  section: { marginTop: 8 },
});
