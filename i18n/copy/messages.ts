import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

export const DM_VOICE_COPY = localizedCopy('copy.DM_VOICE_COPY', english.DM_VOICE_COPY);
