/** Makes an import lead nowhere, so that the importer's script leaves the module out. The module keeps its id. */
const HELD_BY_FIRST = '?held-by-first';

const isLazy = (dependency) => dependency.data.data.asyncType != null;

/** `groupsFile` imports the groups lazily, the first one first. */
function shareThroughFirstGroup(graph, groupsFile) {
  const modules = new Map(graph.dependencies);
  if (!modules.has(groupsFile)) return graph;

  const importsOf = (path) =>
    [...modules.get(path).dependencies.values()].filter(({ absolutePath }) => modules.has(absolutePath));
  const lazyPathsIn = (path) =>
    importsOf(path)
      .filter(isLazy)
      .map(({ absolutePath }) => absolutePath);

  function findAllUnder(paths) {
    // A set can grow while it is walked.
    const found = new Set(paths);
    for (const path of found)
      for (const dependency of importsOf(path)) if (!isLazy(dependency)) found.add(dependency.absolutePath);
    return found;
  }

  const groupPaths = lazyPathsIn(groupsFile);
  const [first, ...others] = groupPaths.map((path) => findAllUnder([path]));
  const isHeldByFirst = (path) => first.has(path) || others.filter((group) => group.has(path)).length > 1;
  // What other scripts use as well stays as it is.
  const otherLazyPaths = [...modules.keys()]
    .flatMap(lazyPathsIn)
    .filter((path) => !groupPaths.includes(path));
  const usedElsewhere = findAllUnder([...graph.entryPoints, ...otherLazyPaths]);

  const firstModule = modules.get(groupPaths[0]);
  const firstDependencies = new Map(firstModule.dependencies);
  for (const path of others.flatMap((group) => [...group])) {
    if (isHeldByFirst(path) || usedElsewhere.has(path)) continue;
    const module = modules.get(path);
    const dependencies = new Map(module.dependencies);
    for (const [key, dependency] of dependencies) {
      const { absolutePath } = dependency;
      if (isLazy(dependency) || !isHeldByFirst(absolutePath)) continue;
      dependencies.set(key, { ...dependency, absolutePath: absolutePath + HELD_BY_FIRST });
      if (!first.has(absolutePath)) firstDependencies.set(absolutePath, dependency);
    }
    modules.set(path, { ...module, dependencies });
  }
  modules.set(groupPaths[0], { ...firstModule, dependencies: firstDependencies });
  return { ...graph, dependencies: modules };
}

/**
 * Expo loads at start whatever two lazy scripts share. What the groups of screens share goes into the first group's
 * script instead, which the app loads before any other's.
 */
exports.withSharedScreens = (serialize, groupsFile) => (entryPoint, preModules, graph, options) => {
  // Only a browser's export is cut into scripts.
  if (!options.serializerOptions?.splitChunks) return serialize(entryPoint, preModules, graph, options);
  return serialize(entryPoint, preModules, shareThroughFirstGroup(graph, groupsFile), {
    ...options,
    createModuleId: (path, ...context) => options.createModuleId(path.replace(HELD_BY_FIRST, ''), ...context),
  });
};
