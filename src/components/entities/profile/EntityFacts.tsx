import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { hasTranslation } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatTaxonomyKeyLabel } from '@/domain/entities/entityCategories';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeSportName } from '@/domain/sports/preferences/sportInterests';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

const LINKS = [
  { field: 'websiteUrl', icon: 'globe-outline' },
  { field: 'instagramUrl', icon: 'logo-instagram' },
] as const;

interface EntityFactsProps {
  entity: PublicEntity;
  profile: EntityProfileState;
}

/** Some categories are names that staff typed, so they have no translation. */
function nameCategory(category: string, t: Translate): string {
  const topic = `curatedLists.curator.topic.${category}`;
  if (hasTranslation(topic)) return t(topic);
  return localizeSportName(category, t) ?? formatTaxonomyKeyLabel(category) ?? category;
}

export function EntityFacts({ entity, profile }: EntityFactsProps) {
  const { t } = useAppTranslation();
  const { teamDetails: team, sceneDetails: scene } = profile;
  const links = LINKS.filter(({ field }) => entity[field]);
  const teamLine = joinLine(team?.code, team?.confederation, translateKnownCopy(team?.region, t));
  if (links.length + entity.categories.length === 0 && !teamLine && !scene?.description) return null;

  return (
    <View style={styles.facts} testID="entity-facts">
      {teamLine || scene?.description ? (
        <Text variant="body" color="v3TextSecondary">
          {teamLine || scene?.description}
        </Text>
      ) : null}
      {entity.categories.length > 0 && (
        <View style={styles.chips}>
          {entity.categories.map((label) => (
            <Badge key={label} tone="neutral" label={nameCategory(label, t)} />
          ))}
        </View>
      )}
      {links.length > 0 && (
        <ListGroup>
          {links.map(({ field, icon }) => (
            <ListRow
              key={field}
              icon={icon}
              title={t(`entityProfile.links.${field}`)}
              onPress={() => void openExternalUrlOrAlert(entity[field])}
            />
          ))}
        </ListGroup>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
