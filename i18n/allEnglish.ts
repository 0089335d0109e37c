import { bundle } from './en.generated';
import { addTexts } from './i18n';

addTexts('en', bundle);
