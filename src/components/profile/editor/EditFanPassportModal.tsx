import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { readOneOf } from '@/core/values/read';
import type { Profile } from '@/domain/profile/profile';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useFanPassportEditor } from '@/hooks/profile/useFanPassportEditor';
import { useProfile } from '@/hooks/profile/useProfile';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { OwnProfilePending } from '../OwnProfilePending';
import { AboutSection } from './AboutSection';
import { IdentitySection } from './IdentitySection';
import { LanguagesSection } from './LanguagesSection';
import { SaveCheckmarkFlash } from './SaveCheckmarkFlash';
import { SceneSection } from './SceneSection';

const SECTIONS = {
  profile: IdentitySection,
  about: AboutSection,
  scene: SceneSection,
  languages: LanguagesSection,
} as const;
const SECTION_NAMES = ['profile', 'about', 'scene', 'languages'] as const;

export function EditFanPassportModal() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { profile } = useProfile();
  if (profile) return <Editor profile={profile} />;

  return (
    <Screen title={t('profile.fanPassportEdit.title')} onBack={() => goBackOrHome(router)}>
      <OwnProfilePending />
    </Screen>
  );
}

function Editor({ profile }: { profile: Profile }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const editor = useFanPassportEditor(profile);
  const [shown, setShown] = useState(readOneOf(useRouteParam('section'), SECTION_NAMES) ?? 'profile');
  const Section = SECTIONS[shown];
  useLeaveGuard(editor.hasChanges);

  return (
    <>
      <Screen
        title={t('profile.fanPassportEdit.title')}
        onBack={() => goBackOrHome(router)}
        footer={
          <>
            <InlineError message={editor.error?.message} />
            <OvActionButton
              label={t(`profile.fanPassportEdit.${editor.isSaving ? 'saving' : 'save'}`)}
              busy={editor.isSaving}
              disabled={!editor.canSave}
              onPress={() => void editor.save()}
              testID="edit-passport-save"
            />
          </>
        }
        testID="edit-passport"
      >
        <ChoiceRail
          bleeds
          look="tabs"
          label={t('profile.fanPassportEdit.sectionsNavA11y')}
          choices={SECTION_NAMES.map((value) => ({
            value,
            label: t(`profile.fanPassportEdit.sections.${value}`),
          }))}
          value={shown}
          onChange={setShown}
        />
        <Section {...editor} profile={profile} />
      </Screen>
      {editor.savedTimes > 0 && <SaveCheckmarkFlash key={editor.savedTimes} />}
    </>
  );
}
