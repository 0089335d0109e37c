import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { delay } from '@/core/async/timeout';
import { HOUR_MS } from '@/core/time/durations';
import { authParamsFromUrl } from '@/domain/auth/authLinks';
import { buildDefaultOnboardingState } from '@/domain/onboarding/onboardingState';

jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const { backend, goOffline, goOnline } = setUpApp();

const TABS = '/(tabs)';
const IDENTITY = '/(onboarding)/profile-basics';

async function launch() {
  device.restartApp();
  const started = {
    ...(await import('@/core/backend/client')),
    ...(await import('@/core/session/sessionStore')),
    ...(await import('@/core/session/signingOut')),
    ...(await import('@/core/storage/authStorage')),
    ...(await import('@/platform/feedback/alerts')),
    ...(await import('@/services/auth/accountEmail')),
    ...(await import('@/services/auth/links/linkExchange')),
    ...(await import('@/services/auth/methods/emailSignIn')),
    ...(await import('@/services/auth/methods/phoneSignIn')),
    ...(await import('@/services/auth/recovery/passwordRecovery')),
    ...(await import('@/services/auth/resume/pendingActions')),
    ...(await import('@/services/auth/recovery/reauthentication')),
    ...(await import('@/services/auth/recovery/reauthenticationAuthority')),
    ...(await import('@/services/auth/recovery/recoveryFlags')),
    ...(await import('@/services/events/invites/pendingInviteSecrets')),
    ...(await import('@/services/onboarding/guestDraft')),
    ...(await import('@/services/shell/navigation/returnTarget')),
    ...(await import('@/stores/messages/useConversationStore')),
    ...(await import('@/stores/onboarding/guestDraftSync')),
    ...(await import('@/stores/onboarding/onboardingProgress')),
    ...(await import('@/stores/onboarding/useOnboardingStore')),
    ...(await import('@/stores/profile/useProfileStore')),
    ...(await import('./accountChange')),
    ...(await import('./authCallback')),
    ...(await import('./authRuntime')),
    ...(await import('./completeSession')),
    ...(await import('./session')),
  };
  const stop = started.startAuthRuntime();
  await started.hydrateAuthSession();
  await started.getSupabase().auth.stopAutoRefresh();
  return { ...started, stop };
}

let app: Awaited<ReturnType<typeof launch>>;

async function relaunch() {
  app.stop();
  app = await launch();
}

beforeEach(async () => {
  device.storage.clear();
  device.secureStorage.clear();
  app = await launch();
});

afterEach(async () => {
  goOnline();
  await app.signOut();
  app.stop();
});

async function createOnboardedMember() {
  const member = await backend.createMember();
  await backend.sql(
    `insert into profiles (id, display_name, username, bio, onboarding_completed) values ($1, 'Ana', $2, 'Hello', true)`,
    [member.id, `ana_${member.id.slice(0, 8)}`],
  );
  return member;
}

async function signIn({ email, password }: { email: string; password: string }) {
  expect(await app.signInWithEmailPassword(email, password)).toMatchObject({ ok: true });
  return app.completeAuthSessionAfterSignIn();
}

const openMail = async (email: string) => authParamsFromUrl((await backend.lastMessage(email)).link ?? '');
const readProfile = async (id: string) =>
  (await backend.sql('select * from profiles where id = $1', [id]))[0];

test('a sign-up link works once from a cold start, even after a second request and a forged link', async () => {
  const email = 'new@example.com';
  expect(await app.sendSupabaseMagicLink(email)).toMatchObject({ mode: 'account_not_found' });
  expect(await app.signUpWithEmail(' New@Example.com ')).toMatchObject({ ok: true });
  expect(await app.signUpWithEmail(email)).toMatchObject({ mode: 'rate_limited' });
  const link = await openMail(email);

  await relaunch();
  expect(await app.runAuthCallback({ code: 'forged' })).toMatchObject({ kind: 'failed' });
  const deliveries = await Promise.all([app.runAuthCallback(link), app.runAuthCallback(link)]);
  expect(deliveries).toMatchObject([{ route: IDENTITY }, { route: IDENTITY }]);

  await app.signOut();
  await relaunch();
  expect(await app.runAuthCallback(link)).toMatchObject({ message: 'auth.linkExpiredDescription' });
  expect(await app.signUpWithEmail(email)).toMatchObject({ mode: 'already_registered' });
});

test.each(['sendSupabaseMagicLink', 'sendPasswordResetEmail'] as const)(
  'an e-mailed link works although the response to its request was lost (%s)',
  async (send) => {
    const ana = await createOnboardedMember();
    device.loseReplies('POST /auth/v1/', 1);
    expect(await app[send](ana.email)).toMatchObject({ mode: 'unanswered' });
    const kind = send === 'sendSupabaseMagicLink' ? 'signed_in' : 'recovery';
    expect(await app.runAuthCallback(await openMail(ana.email))).toMatchObject({ kind, userId: ana.id });
  },
);

test('a link whose response got lost is used up, so the member is told how to get a new one', async () => {
  const ana = await createOnboardedMember();
  await app.sendSupabaseMagicLink(ana.email);
  const link = await openMail(ana.email);
  device.loseReplies('POST /auth/v1/', 1);
  expect(await app.runAuthCallback(link)).toMatchObject({ message: 'auth.linkUnanswered' });
  expect(await app.runAuthCallback(link)).toMatchObject({ kind: 'failed' });
});

test('an old link shows an error to a signed-in member only if they are waiting for a link', async () => {
  const ana = await createOnboardedMember();
  await app.sendSupabaseMagicLink(ana.email);
  const used = await openMail(ana.email);
  expect(await app.runAuthCallback(used)).toMatchObject({ kind: 'signed_in', isRepeat: undefined });
  expect(await app.runAuthCallback(used)).toMatchObject({ kind: 'signed_in', isRepeat: true });
  await relaunch();
  expect(await app.runAuthCallback(used)).toEqual({ kind: 'needless' });

  const expired = { error_description: 'Email link is invalid or has expired' };
  expect(await app.runAuthCallback(expired)).toEqual({ kind: 'needless' });
  await app.beginReauthentication('/(profile)/delete-account');
  expect(await app.runAuthCallback(expired)).toMatchObject({ kind: 'failed' });
});

test('signing in with a password opens the pending event, and the session survives an offline restart', async () => {
  const ana = await createOnboardedMember();
  expect(await app.signInWithEmailPassword(ana.email, 'wrong')).toMatchObject({
    message: 'outcomes.authInvalidPassword',
  });
  await app.setPendingAuthAction({ type: 'rsvp', targetId: ana.id });
  expect((await signIn(ana)).route).toEqual({ pathname: '/event/[id]', params: { id: ana.id } });
  expect(await app.getPendingAuthAction()).toBeNull();

  goOffline();
  await relaunch();
  expect(app.getAuthSession().userId).toBe(ana.id);
});

test('a member whose token has expired stays signed in while Auth is too busy to renew it', async () => {
  const ana = await createOnboardedMember();
  await signIn(ana);
  for (const store of [device.storage, device.secureStorage])
    for (const [key, text] of store)
      store.set(key, text.replace(/("(?:expires_at|accessExpiresAt)":)\d+/, '$11700000000'));

  await backend.refuse({ renewals: 429 });
  await relaunch();
  expect(app.getAuthSession()).toMatchObject({ userId: ana.id, resolution: 'recovering' });

  await backend.refuse({});
  await eventually(() => expect(app.getAuthSession().resolution).toBe('resolved'));
  expect(app.getAuthSession().userId).toBe(ana.id);
}, 40_000);

test('a guest returns to the event of their invitation after signing in, even if the invitation is invalid', async () => {
  const params = { id: await insertEvent(backend, { visibility: 'private' }), invite: '0'.repeat(64) };
  const openAsGuest = async () => {
    await app.storePendingUnlistedInviteSecret(params.id, params.invite);
    await app.setPendingAuthAction({ type: 'open_unlisted_event', targetId: params.id });
  };
  await openAsGuest();
  expect((await signIn(await createOnboardedMember())).route).toEqual({ pathname: '/event/[id]', params });

  await app.signOut();
  await openAsGuest();
  expect((await signIn(await backend.createMember())).route).toBe(IDENTITY);
  expect(await app.takeReturnTarget()).toBe(`/event/${params.id}?invite=${params.invite}`);
});

test('signing in completes a guest’s action only if they signed in from its prompt', async () => {
  const ana = await createOnboardedMember();
  const ben = await createOnboardedMember();
  const eventId = await insertEvent(backend);
  const answers = () =>
    backend.sql('select user_id, referred_by_user_id from event_rsvps where event_id = $1', [eventId]);
  const payload = { intent: 'going', referredByUserId: ben.id };
  const press = () => app.setPendingAuthAction({ type: 'rsvp', targetId: eventId, payload });

  await press();
  await app.promisePendingAuthAction(true);
  await app.promisePendingAuthAction(false);
  await signIn(ben);
  expect(await answers()).toEqual([]);
  await app.signOut();

  await press();
  await app.promisePendingAuthAction(true);
  await signIn(ana);
  expect(await answers()).toEqual([{ user_id: ana.id, referred_by_user_id: ben.id }]);
});

test('the action that a new member began as a guest is completed after they have chosen a name', async () => {
  const newcomer = await backend.createMember();
  const eventId = await insertEvent(backend);
  const countAnswers = async () =>
    (await backend.sql('select from event_rsvps where event_id = $1', [eventId])).length;
  await app.setPendingAuthAction({ type: 'rsvp', targetId: eventId, payload: { intent: 'going' } });
  await app.promisePendingAuthAction(true);
  expect((await signIn(newcomer)).route).toBe(IDENTITY);
  expect(await countAnswers()).toBe(0);

  await relaunch();
  const identity = { displayName: 'Noor', handle: `noor_${newcomer.id.slice(0, 8)}` };
  app.scheduleOnboardingDraftSave({ ...buildDefaultOnboardingState(), ...identity }, 2);
  await eventually(async () => expect(await countAnswers()).toBe(1));
  await eventually(async () => expect(await app.getPendingAuthAction()).toBeNull());
  expect(await app.takeReturnTarget()).toBe(`/event/${eventId}`);
});

test('a refused token is renewed, and the member is signed out and told so only when their session is gone', async () => {
  const ana = await createOnboardedMember();
  const readProfiles = () => app.getSupabase().from('profiles').select('id');
  const refreshToken = async () => (await app.getSupabase().auth.getSession()).data.session?.refresh_token;
  await signIn(ana);

  const first = await refreshToken();
  device.interceptNextRequest('GET /rest/v1/profiles', async () =>
    Response.json({ code: 'PGRST303', message: 'JWT expired' }, { status: 401 }),
  );
  await readProfiles();
  await eventually(async () => expect(await refreshToken()).not.toBe(first));
  expect(app.getAuthSession().userId).toBe(ana.id);
  expect(app.showAppAlert).not.toHaveBeenCalled();

  await relaunch();
  await backend.sql('delete from auth.users where id = $1', [ana.id]);
  await readProfiles();
  await eventually(async () => {
    expect(app.getAuthSession()).toMatchObject({ isAuthenticated: false, resolution: 'resolved' });
    expect(app.useProfileStore.getState().profile).toBeNull();
  });
  expect(await refreshToken()).toBeUndefined();
  expect(app.showAppAlert).toHaveBeenCalledWith(expect.stringContaining('Your session has ended'));
});

test('a member whose expired session can no longer be renewed is told so once', async () => {
  const ana = await createOnboardedMember();
  await signIn(ana);
  await backend.sql('delete from auth.sessions where user_id = $1', [ana.id]);
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * HOUR_MS);
  await app.getSupabase().from('profiles').select('id');
  await eventually(() => expect(app.showAppAlert).toHaveBeenCalled());
  clock.mockRestore();
  expect(app.getAuthSession().isAuthenticated).toBe(false);
  expect(app.showAppAlert).toHaveBeenCalledTimes(1);
});

test('when a session ends, the member is signed out before their onboarding is reset, so they never look like a new member', async () => {
  await signIn(await createOnboardedMember());
  const wasSignedInWhenReset = new Promise((resolve) =>
    app.useOnboardingStore.subscribe(
      ({ onboarded }) => onboarded || resolve(app.getAuthSession().isAuthenticated),
    ),
  );

  await app.getSupabase().auth.signOut({ scope: 'local' });
  expect(await wasSignedInWhenReset).toBe(false);
  await app.waitForAuthEvents();
  expect(app.showAppAlert).not.toHaveBeenCalled();
});

test.each(['stored', 'half stored'])(
  'a session that ends in one tab does not end a newer session from another tab (%s)',
  async (progress) => {
    await signIn(await createOnboardedMember());
    // The key that ends in `__g` points to the others, and is written last.
    const begun = [...device.secureStorage].filter(([key]) => progress === 'stored' || !key.endsWith('__g'));
    let hasEnded = false;
    const stop = app.useAuthSessionStore.subscribe(() => {
      if (app.getAuthSession().isAuthenticated) return;
      hasEnded = true;
      begun.forEach(([key, value]) => device.secureStorage.set(key, value));
    });

    await app.getSupabase().auth.signOut({ scope: 'local' });
    // The app soon signs in with the newer session, so don't wait for a signed-out member.
    await eventually(() => expect(hasEnded).toBe(true));
    await app.waitForAuthEvents();
    stop();
    expect([...device.secureStorage]).toEqual(begun);
  },
);

test('a tab that hears late of a sign-out deletes nothing if the same member has signed in again', async () => {
  const ana = await createOnboardedMember();
  await signIn(ana);
  await app.useConversationStore.getState().recallInbox();
  app.useConversationStore.getState().setDraft('ben', 'See you at');
  const readDrafts = () => device.storage.get('@lumaroo/dm_drafts_v1');
  await eventually(() => expect(readDrafts()).toContain('See you at'));

  device.tabs.push({ isClosed: false, work: new Set(), listeners: [] });
  await app.handleSessionEnded(() => true);
  expect(app.getAuthSession().userId).toBe(ana.id);
  expect(readDrafts()).toContain('See you at');
});

test('a tab that hears of a sign-out before it can see that the tokens are gone signs its member out too', async () => {
  await signIn(await createOnboardedMember());
  device.tabs.push({ isClosed: false, work: new Set(), listeners: [] });
  const isOver = app.handleSessionEnded(() => true);
  await delay(100);
  device.secureStorage.clear();
  await isOver;
  expect(app.getAuthSession().isAuthenticated).toBe(false);
});

test.each(['before the tokens are deleted', 'while the backend is notified'])(
  'a slow sign-out does not end the session of a member who has signed in in another tab meanwhile (%s)',
  async (moment) => {
    const [ana, ben] = await Promise.all([createOnboardedMember(), createOnboardedMember()]);
    await signIn(ana);
    const [sessionKey = ''] = app.resolveSupabaseAuthStorageKeyCandidates();
    const signInElsewhere = () =>
      app.createSupabaseAuthStorage().setItem(sessionKey, JSON.stringify(ben.session));
    if (moment === 'while the backend is notified')
      device.interceptNextRequest('/auth/v1/logout', async (send) => {
        await signInElsewhere();
        return send();
      });
    else app.beforeSigningOut(signInElsewhere);

    await app.signOut();
    expect(app.getAuthSession().userId).toBe(ben.id);
    expect((await app.completeAuthSessionAfterSignIn()).route).toBe(TABS);
  },
);

test('an event that is kept until a new member finishes onboarding is not opened for the next member', async () => {
  const newcomer = await backend.createMember();
  await app.setPendingAuthAction({ type: 'rsvp', targetId: newcomer.id });
  expect((await signIn(newcomer)).route).toBe(IDENTITY);

  await app.signOut();
  expect(await app.takeReturnTarget()).toBeNull();
});

test('a member can sign in with a phone code after an invalid number and a wrong code', async () => {
  const phone = '+12125550123';
  expect(await app.sendPhoneSignInOtp('+0')).toMatchObject({
    message: 'outcomes.phoneInvalidNumber',
  });
  expect(await app.sendPhoneSignInOtp(phone)).toMatchObject({ ok: true });
  expect(await app.verifyPhoneSignInOtp(phone, 'nope')).toMatchObject({
    message: 'auth.service.wrongCode',
  });
  expect(await app.verifyPhoneSignInOtp(phone, (await backend.lastMessage(phone)).code)).toMatchObject({
    ok: true,
  });
  expect((await app.completeAuthSessionAfterSignIn()).route).toBe(IDENTITY);
});

test('a reset link can change the password only once', async () => {
  const ana = await createOnboardedMember();
  await app.sendPasswordResetEmail(ana.email);
  const link = await openMail(ana.email);
  await relaunch();

  expect(await app.resolvePasswordRecoveryBoot(link)).toMatchObject({ ok: true });
  expect(await app.updatePasswordAfterRecovery('short')).toMatchObject({
    message: 'Use at least 8 characters.',
  });
  expect(await app.updatePasswordAfterRecovery('a new password')).toMatchObject({ ok: true });
  expect(await app.updatePasswordAfterRecovery('yet another one')).toMatchObject({ ok: false });

  await app.signOut();
  expect(await app.signInWithEmailPassword(ana.email, ana.password)).toMatchObject({ ok: false });
  expect((await signIn({ ...ana, password: 'a new password' })).route).toBe(TABS);
});

test('a new password can be sent again if the answer got lost, but the old password is refused', async () => {
  const ana = await createOnboardedMember();
  await app.sendPasswordResetEmail(ana.email);
  expect(await app.resolvePasswordRecoveryBoot(await openMail(ana.email))).toMatchObject({ ok: true });
  expect(await app.updatePasswordAfterRecovery(ana.password)).toMatchObject({ ok: false });

  device.loseReplies('/auth/v1/user', 1);
  expect(await app.updatePasswordAfterRecovery('a new password')).toMatchObject({ mode: 'unanswered' });
  expect(await app.updatePasswordAfterRecovery('a new password')).toMatchObject({ ok: true });
});

test('the code from a sign-in e-mail only signs the member in, and the code from a reset e-mail lets them change the password', async () => {
  const ana = await createOnboardedMember();
  const readCode = async () => (await backend.lastMessage(ana.email)).code;

  await app.sendSupabaseMagicLink(ana.email);
  expect(await app.verifyEmailSignInOtp(ana.email, 'nope')).toMatchObject({
    message: expect.stringContaining('isn’t right'),
  });
  expect(await app.verifyEmailSignInOtp(` ${ana.email} `, await readCode())).toMatchObject({ ok: true });
  expect((await app.completeAuthSessionAfterSignIn()).route).toBe(TABS);
  expect(await app.updatePasswordAfterRecovery('a new password')).toMatchObject({ ok: false });
  await app.signOut();

  await backend.sql(`update auth.one_time_codes set sent_at = now() - interval '1 hour'`);
  await app.sendPasswordResetEmail(ana.email);
  expect(await app.verifyRecoveryOtp(ana.email, await readCode())).toMatchObject({ ok: true });
  expect(await app.resolvePasswordRecoveryBoot({})).toMatchObject({ ok: true });
  expect(await app.updatePasswordAfterRecovery('a new password')).toMatchObject({ ok: true });
});

test('a forged link cannot reset a password or re-authenticate a member, but the code from their e-mail can re-authenticate them', async () => {
  const ana = await createOnboardedMember();
  await signIn(ana);
  device.storageLimit = 0;
  expect(await app.beginReauthentication('/(profile)/delete-account')).toMatchObject({ ok: true });
  device.storageLimit = Infinity;
  const { access_token, refresh_token } = ana.session;

  for (const forged of [{}, { code: 'x' }, { token_hash: 'x' }, { access_token, refresh_token }]) {
    app.markPendingPasswordRecovery();
    expect(await app.resolvePasswordRecoveryBoot({ ...forged, type: 'recovery' })).toMatchObject({
      ok: false,
    });
    expect(await app.updatePasswordAfterRecovery('a stolen account')).toMatchObject({ ok: false });
    await app.runAuthCallback(forged);
  }
  expect(await app.verifyReauthenticationOtp(ana.email, 'nope')).toMatchObject({
    message: expect.stringContaining('isn’t right'),
  });
  expect(app.isReauthenticationSatisfied(ana.id)).toBe(false);

  await app.verifyReauthenticationOtp(ana.email, (await backend.lastMessage(ana.email)).code);
  expect(app.isReauthenticationSatisfied(ana.id)).toBe(true);
});

test('the code to re-authenticate is sent to the address that the member has chosen on another device', async () => {
  const ana = await createOnboardedMember();
  await signIn(ana);
  const email = `new-${ana.email}`;
  await backend.sql('update auth.users set email = $2 where id = $1', [ana.id, email]);

  expect(await app.beginReauthentication('/(profile)/delete-account')).toMatchObject({ ok: true });
  await app.verifyReauthenticationOtp(email, (await backend.lastMessage(email)).code);
  expect(app.isReauthenticationSatisfied(ana.id)).toBe(true);
});

test("a link with somebody else's tokens signs nobody in to that account", async () => {
  const [ana, mallory] = await Promise.all([createOnboardedMember(), backend.createMember()]);
  const { access_token, refresh_token } = mallory.session;
  const openLink = () => app.runAuthCallback({ access_token, refresh_token });
  const refusal = { message: 'auth.linkInvalidDescription' };

  expect(await openLink()).toMatchObject(refusal);
  expect(app.getAuthSession().userId).toBeFalsy();
  await signIn(ana);
  expect(await openLink()).toMatchObject(refusal);
  expect(app.getAuthSession().userId).toBe(ana.id);
});

test('a link that was not requested on this device signs in only a person who confirms that the account is theirs', async () => {
  const mallory = await createOnboardedMember();
  await backend.guest().auth.signInWithOtp({ email: mallory.email });
  const { token_hash = '', type } = await openMail(mallory.email);
  // The person on this device is waiting for a different e-mail.
  await app.sendPasswordResetEmail('ana@example.com');
  const openLink = () => app.runAuthCallback({ token_hash, type });

  for (const _ of ['first', 'again'])
    expect(await openLink()).toEqual({ kind: 'unconfirmed', account: mallory.email });
  expect(app.getAuthSession().userId).toBeFalsy();

  app.confirmLinkAccount({ token_hash });
  expect(await openLink()).toMatchObject({ kind: 'signed_in', userId: mallory.id });
});

test('the link in a re-authentication e-mail returns to the screen that asked for it', async () => {
  const ana = await createOnboardedMember();
  await signIn(ana);
  await app.beginReauthentication('/(profile)/change-password');

  expect(await app.runAuthCallback(await openMail(ana.email))).toMatchObject({
    kind: 'reauthenticated',
    route: '/(profile)/change-password?reauth=1',
  });
  expect(app.isReauthenticationSatisfied(ana.id)).toBe(true);
});

test('an e-mail address changes only after the links sent to the old and the new address have been opened', async () => {
  const ana = await createOnboardedMember();
  const readEmail = () => backend.sql('select email from auth.users where id = $1', [ana.id]);
  await signIn(ana);

  expect(await app.requestEmailChange('not an address')).toMatchObject({ ok: false });
  expect(await app.requestEmailChange(' Moved@Example.com ')).toMatchObject({ ok: true });
  expect(await readEmail()).toEqual([{ email: ana.email }]);

  expect(await app.runAuthCallback(await openMail('moved@example.com'))).toEqual({
    kind: 'half_confirmed',
    route: TABS,
  });
  expect(await readEmail()).toEqual([{ email: ana.email }]);
  expect(await app.runAuthCallback(await openMail(ana.email))).toMatchObject({ kind: 'signed_in' });
  expect(await readEmail()).toEqual([{ email: 'moved@example.com' }]);
  expect(app.getAuthSession()).toMatchObject({ userId: ana.id, email: 'moved@example.com' });
});

test('a member can’t change their e-mail address to somebody else’s, even if that person opens the link in the e-mail', async () => {
  const [stranger, email] = [await backend.createMember(), 'zoe@example.com'];
  await stranger.client.auth.updateUser({ email });
  expect(await app.runAuthCallback(await openMail(email))).toMatchObject({ kind: 'failed' });
  await backend.followLink(await backend.lastMessage(stranger.email));
  expect(await backend.sql('select email from auth.users where id = $1', [stranger.id])).toEqual([
    { email: stranger.email },
  ]);
});

test.each(['sign-out', 'offline sign-out', 'switch'])(
  'when the account changes, no data of the earlier member stays on the device, except unsent error reports (%s)',
  async (way) => {
    const [ana, ben] = await Promise.all([createOnboardedMember(), createOnboardedMember()]);
    await signIn(ana);
    await app.useProfileStore.getState().loadProfile();
    device.push.shown = [{ title: 'Ben', body: 'See you at nine', data: {} }];

    if (way === 'offline sign-out') goOffline();
    if (way !== 'switch') {
      await app.signOut();
      expect([...device.secureStorage.keys()]).toEqual([]);
    }
    goOnline();

    expect((await signIn(ben)).route).toBe(TABS);
    await app.useProfileStore.getState().loadProfile();
    expect(app.useProfileStore.getState().profile?.id).toBe(ben.id);
    // Ana's unsent error reports stay, so that they can be sent when she signs in again.
    const kept = [...device.storage].filter(([key]) => !key.includes('client_error_log_queue'));
    expect(kept.filter((entry) => entry.join().includes(ana.id))).toEqual([]);
    expect(device.push.shown).toEqual([]);
  },
);

test('a failed profile read opens the recovery screen, a retry opens the tabs, and a retry during which the member signs out opens nothing', async () => {
  const lookup = 'GET /rest/v1/profiles?select=id&';
  device.loseReplies(lookup, 2);
  expect(await signIn(await createOnboardedMember())).toMatchObject({
    route: '/auth-recovery',
    profileBootstrapFailed: true,
  });
  expect((await app.completeAuthSessionAfterSignIn()).route).toBe(TABS);

  device.interceptNextRequest(lookup, (send) => send().finally(app.signOut));
  expect(await app.completeAuthSessionAfterSignIn()).toMatchObject({ route: null, superseded: true });
});

describe('a guest draft', () => {
  const answers = (handle: string) => ({
    ...buildDefaultOnboardingState(),
    displayName: 'Guest',
    handle,
    cityName: 'Miami',
    completedAt: '2026-01-01T00:00:00.000Z',
  });

  test('a draft that cannot be saved yet is kept only for the member who claimed it', async () => {
    const [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
    await app.saveGuestOnboardingDraft(answers('kept_handle'));
    await app.claimGuestOnboardingDraft(ana.id);
    expect((await signIn(ben)).route).toBe(IDENTITY);
    await app.signOut();

    device.loseReplies('POST /rest/v1/fan_passports', 2);
    expect((await signIn(ana)).route).toBe(TABS);
    await app.retryPendingGuestDraftSync();
    expect(await readProfile(ana.id)).toMatchObject({ username: 'kept_handle', onboarding_completed: true });
    expect(await readProfile(ben.id)).toMatchObject({ username: null });
  });

  test('a draft does not replace the name and bio of an existing member', async () => {
    const ana = await createOnboardedMember();
    await app.saveGuestOnboardingDraft(answers('other_handle'));
    await signIn(ana);
    await eventually(async () => expect(await app.loadGuestOnboardingDraft()).toBeNull());
    expect(await readProfile(ana.id)).toMatchObject({ display_name: 'Ana', bio: 'Hello' });
  });

  test('signing in by a link saves the draft to the account, even if the device refuses every write', async () => {
    const ana = await backend.createMember();
    await app.saveGuestOnboardingDraft(answers('full_device'));
    await app.sendSupabaseMagicLink(ana.email);
    const link = await openMail(ana.email);

    device.storageLimit = 0;
    const outcome = await app.runAuthCallback(link);
    device.storageLimit = Infinity;
    expect(outcome).toMatchObject({ kind: 'signed_in', route: TABS });
    expect(await readProfile(ana.id)).toMatchObject({ username: 'full_device', onboarding_completed: true });
  });

  test.each([
    ['taken handle', {}],
    ['refused name', { displayName: 'Oravine Support', handle: 'free_until_now' }],
  ])(
    'a draft with a %s returns the member to the identity step, and the new answer is saved',
    async (_fault, changes) => {
      const [holder, ben] = await Promise.all([createOnboardedMember(), backend.createMember()]);
      await app.saveGuestOnboardingDraft({ ...answers(`ana_${holder.id.slice(0, 8)}`), ...changes });
      expect((await signIn(ben)).route).toBe(`${IDENTITY}?handle=taken`);

      const username = `ben_${ben.id.slice(0, 8)}`;
      app.useOnboardingStore.getState().setDisplayName('Ben');
      app.useOnboardingStore.getState().setHandle(username);
      app.useOnboardingStore.getState().setCurrentStep(4);
      await eventually(async () =>
        expect(await readProfile(ben.id)).toMatchObject({ username, onboarding_step: 4 }),
      );
    },
  );
});
