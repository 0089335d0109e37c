import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { takePhoto } from '@dev/testing/fixtures/photos';

import type { ProfileVisibility } from '@/domain/profile/privacyMode';

import { applyProfileVisibilityChange } from './privacyChanges';
import { saveProfileDraft } from './saveProfileDraft';
import { useProfileStore } from './useProfileStore';

const app = setUpApp();
const readProfile = () => {
  const { profile } = useProfileStore.getState();
  if (!profile) throw new Error('No profile was loaded');
  return profile;
};

async function signInWithProfile() {
  const member = await app.signInNewMember();
  await app.backend.sql(
    `insert into profiles (id, display_name, username, onboarding_completed) values ($1, 'Ana', $2, true)`,
    [member.id, `ana_${member.id.slice(0, 8)}`],
  );
  await app.backend.sql(`insert into fan_passports (user_id) values ($1)`, [member.id]);
  await useProfileStore.getState().reloadProfile();
  return member;
}

test('a save can empty a list, and the profile is restored if a save fails or is not stored', async () => {
  await signInWithProfile();
  const tribe = {
    id: 'tribe-salsa-lovers',
    name: 'Salsa Lovers',
    category: 'music',
    memberCount: 0,
    imageUrl: '',
  };

  expect(await saveProfileDraft({ tribes: [tribe] }, 'fanPassport')).toMatchObject({ ok: true });
  expect(readProfile().tribes).toMatchObject([{ id: tribe.id }]);
  expect(await saveProfileDraft({ tribes: [] }, 'fanPassport')).toMatchObject({ ok: true });
  expect(readProfile().tribes).toEqual([]);

  const passport = readProfile().fanPassport;
  expect(
    await saveProfileDraft({ fanPassport: { ...passport, displayName: 'Ana Reyes' } }, 'fanPassport'),
  ).toMatchObject({ ok: true });
  expect(readProfile().fanPassport.displayName).toBe('Ana Reyes');

  const renamed = { ...passport, displayName: 'Somebody else' };
  device.interceptNextRequest('PATCH /rest/v1/profiles', async () => new Response(null, { status: 204 }));
  expect(await saveProfileDraft({ fanPassport: renamed }, 'fanPassport')).toMatchObject({ ok: false });
  expect(readProfile().fanPassport.displayName).toBe('Ana Reyes');

  app.goOffline();
  expect(await saveProfileDraft({ fanPassport: renamed }, 'fanPassport')).toMatchObject({ ok: false });
  expect(readProfile().fanPassport.displayName).toBe('Ana Reyes');
  expect(useProfileStore.getState().isSaving).toBe(false);
});

test('a save whose response got lost is reported as saved', async () => {
  await signInWithProfile();

  device.loseReplies('update_my_privacy_patches', 1);
  expect(await applyProfileVisibilityChange('private')).toMatchObject({ ok: true });
  expect(readProfile().privacy.profileVisibility).toBe('private');

  const { fanPassport, worldCupTeams } = readProfile();
  device.loseReplies('PATCH /rest/v1/profiles', 1);
  expect(
    await saveProfileDraft({ fanPassport: { ...fanPassport, displayName: 'Ana Reyes' } }, 'fanPassport'),
  ).toMatchObject({ ok: true });
  expect(readProfile().fanPassport.displayName).toBe('Ana Reyes');

  const basketball = { showEvents: true, alertsEnabled: false, favoriteIds: ['BOS'] };
  device.loseReplies('POST /rest/v1/fan_passports', 1);
  expect(
    await saveProfileDraft(
      { worldCupTeams: { ...worldCupTeams, sportPreferences: { basketball }, revision: 1 } },
      'sportsMatchday',
    ),
  ).toMatchObject({ ok: true });
});

test('reading the profile during a privacy change does not undo the change', async () => {
  await signInWithProfile();
  const { loadProfile, refreshProfile } = useProfileStore.getState();

  device.interceptNextRequest('GET /rest/v1/profiles', async (send) => {
    const answer = await send();
    expect(await applyProfileVisibilityChange('private')).toMatchObject({ ok: true });
    return answer;
  });
  await loadProfile();
  expect(readProfile().privacy.profileVisibility).toBe('private');

  device.interceptNextRequest('update_my_privacy_patches', async (send) => {
    await refreshProfile();
    expect(readProfile().privacy.profileVisibility).toBe('event_only');
    return send();
  });
  await applyProfileVisibilityChange('event_only');
  expect(readProfile().privacy.profileVisibility).toBe('event_only');
});

test('the last of several quick privacy choices is shown at once and saved, or undone if it cannot be saved', async () => {
  const member = await signInWithProfile();
  const press = (visibility: ProfileVisibility) => {
    const saved = applyProfileVisibilityChange(visibility);
    expect(readProfile().privacy.profileVisibility).toBe(visibility);
    return saved;
  };
  const readStored = async () =>
    (await app.backend.sql('select privacy_visibility from profiles where id = $1', [member.id]))[0];

  const choices = [press('private'), press('public'), press('private')];
  expect(await Promise.all(choices)).toMatchObject([{ ok: true }, { ok: true }, { ok: true }]);
  expect(readProfile().privacy.profileVisibility).toBe('private');
  expect(await readStored()).toEqual({ privacy_visibility: 'private' });

  let last: ReturnType<typeof press> | undefined;
  device.interceptNextRequest('update_my_privacy_patches', async (send) => {
    last = press('public');
    const answer = await send();
    app.goOffline();
    return answer;
  });
  expect(await press('event_only')).toMatchObject({ ok: true });
  expect(await last).toMatchObject({ ok: false });
  expect(readProfile().privacy.profileVisibility).toBe('event_only');
  expect(await readStored()).toEqual({ privacy_visibility: 'event_only' });
});

test('a save whose photo could not be uploaded counts as failed, although the rest is stored', async () => {
  await signInWithProfile();
  const avatarUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  const fanPassport = { ...readProfile().fanPassport, bio: 'Salsa on Sundays', avatarUrl };
  for (const _ of ['first', 'repeated'])
    device.interceptNextRequest('/object/', async () => new Response(null, { status: 503 }));
  expect(await saveProfileDraft({ fanPassport }, 'fanPassport')).toEqual({
    ok: false,
    message: 'Could not upload avatar right now. Your current photo is unchanged.',
  });
  expect(readProfile().fanPassport).toMatchObject({ bio: 'Salsa on Sundays', avatarUrl: undefined });
  expect(await saveProfileDraft({ fanPassport }, 'fanPassport')).toMatchObject({ ok: true });
});

test('a name and a bio count as saved, although the backend joins their spaces and empty lines', async () => {
  await signInWithProfile();
  const typed = { displayName: 'Ana \u200e López', bio: 'DJ from Lisbon\n\n\nWrite to me' };
  const fanPassport = { ...readProfile().fanPassport, ...typed };
  expect(await saveProfileDraft({ fanPassport }, 'fanPassport')).toMatchObject({ ok: true });
  expect(readProfile().fanPassport).toMatchObject({
    displayName: 'Ana López',
    bio: 'DJ from Lisbon\n\nWrite to me',
  });
});
