import { useNavigation, useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

type Page = Extract<RouteHref, { params: object }>;

/**
 * Goes back to the given page. If the page is already open, it keeps its other parameters, such as `ref`. `dismissTo`
 * would remove them.
 */
export function useReturnToPage(): (page: Page) => void {
  const router = useRouter();
  const navigation = useNavigation();

  return (page) => {
    const { routes = [], index = 0 } = navigation.getState() ?? {};
    const asked = Object.entries(page.params);
    const place = routes.findLastIndex(({ name, params }) => {
      const opened: Record<string, unknown> = { ...params };
      return `/${name}` === `${page.pathname}/index` && asked.every(([key, value]) => opened[key] === value);
    });
    if (place < 0) router.dismissTo(page);
    else router.dismiss(index - place);
  };
}
