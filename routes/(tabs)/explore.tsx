export { ExploreTabRedirect as default } from '@/components/shell/tabs/ExploreTabRedirect';
