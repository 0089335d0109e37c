export { enqueueAlert as showAppAlert } from './alertQueue';
