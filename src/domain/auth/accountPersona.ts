import { QA_TEST_ACCOUNT_EMAILS } from '@config/testAccounts';

import type { AuthSession } from '@/core/session/authSession';
import { trimToLowerCase } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

const PERSONAS = {
  anonymous_guest: { sessionKind: 'anonymousGuest', badge: 'ANON' },
  production_guest: { sessionKind: 'productionGuest', badge: 'PROD_GUEST' },
  dev_demo: { sessionKind: 'devDemo', badge: 'DEV_DEMO' },
  real_user: { sessionKind: 'realUser', badge: 'REAL' },
} as const;

export type AccountPersona = keyof typeof PERSONAS;
export type AccountPersonaState = ReturnType<typeof buildPersonaState>;

type PersonaEvidence = {
  isAuthenticated: boolean;
  email?: string | null;
  /** The role in the member's profile row. */
  profilePersona?: string | null;
  appMetadataPersona?: string | null;
  isDevBuild?: boolean;
  allowAnonymousDevMock?: boolean;
};

type QaEvidence = { email?: string | null; appMetadataQaAccount?: string | null };

const DEFAULT_AUTHENTICATED_ACCOUNT_PERSONA = 'real_user';

const ENABLE_DEMO_DATA = false;

export function isDemoDataEnabled(): boolean {
  return ENABLE_DEMO_DATA;
}

function buildPersonaState(persona: AccountPersona, warnings: string[] = []) {
  return {
    persona,
    sessionKind: PERSONAS[persona].sessionKind,
    isAnonymousGuest: persona === 'anonymous_guest',
    isProductionGuest: persona === 'production_guest',
    isDevDemo: persona === 'dev_demo',
    isRealUser: persona === 'real_user',
    canUseMockData: persona === 'dev_demo' && isDemoDataEnabled(),
    mustUseBackendData: persona === 'real_user',
    canUsePublicData: true,
    warnings,
  };
}

function parsePersona(text: string | null | undefined): AccountPersona | null {
  const name = trimToLowerCase(text);
  if (name === 'founder') return 'real_user';
  return isKeyOf(PERSONAS, name) ? name : null;
}

function findTestAccountPersona(email: string): AccountPersona | null {
  if (!email) return null;
  if (email === QA_TEST_ACCOUNT_EMAILS.devDemo) return 'dev_demo';
  return email === QA_TEST_ACCOUNT_EMAILS.prodQa ? 'real_user' : null;
}

export function getDefaultAccountPersonaState(): AccountPersonaState {
  return buildPersonaState('anonymous_guest');
}

export function classifyAccountPersona(evidence: PersonaEvidence): AccountPersonaState {
  if (!evidence.isAuthenticated) {
    return evidence.isDevBuild && evidence.allowAnonymousDevMock
      ? buildPersonaState('dev_demo', ['anonymous_dev_override_enabled'])
      : getDefaultAccountPersonaState();
  }

  const declared = parsePersona(evidence.profilePersona) ?? parsePersona(evidence.appMetadataPersona);
  if (declared) return buildPersonaState(declared);

  const listed = findTestAccountPersona(trimToLowerCase(evidence.email));
  return listed
    ? buildPersonaState(listed, ['persona_resolved_from_email_fallback'])
    : buildPersonaState(DEFAULT_AUTHENTICATED_ACCOUNT_PERSONA, [
        'missing_persona_metadata_defaulted_to_real_user',
      ]);
}

export function classifyAccountPersonaFromSession({
  isAuthenticated,
  email,
}: Pick<AuthSession, 'isAuthenticated' | 'email'>): AccountPersonaState {
  return classifyAccountPersona({ isAuthenticated, email });
}

export function isQaProductionTestAccount({ email, appMetadataQaAccount }: QaEvidence): boolean {
  return (
    findTestAccountPersona(trimToLowerCase(email)) === 'real_user' ||
    trimToLowerCase(appMetadataQaAccount) === 'production'
  );
}

export function formatAccountPersonaBadge(persona: AccountPersona, evidence: QaEvidence = {}) {
  return persona === 'real_user' && isQaProductionTestAccount(evidence) ? 'REAL_QA' : PERSONAS[persona].badge;
}
