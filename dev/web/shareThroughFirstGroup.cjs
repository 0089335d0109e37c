/**
 * Marks an import whose module is already in the first group's script. So the importing script doesn't include the
 * module again. The module keeps its id.
 */
const HELD_BY_FIRST = '?held-by-first';

/**
 * Marks a copy of a module for a single script. The copy keeps the module's id, and the browser runs only the first
 * copy that it loads.
 */
const COPY_FOR = '?copy-for=';

/**
 * The modules that these files import lazily aren't copied. They stay in scripts that are already loaded, because
 * signing out must also work offline.
 */
const KEPT_AT_HAND = /[\\/]stores[\\/]auth[\\/](userDataPurges|sessionEffects)\.ts$/;

const isLazy = (dependency) => dependency.data.data.asyncType != null;

function readImports(modules) {
  const importsOf = (path) =>
    [...modules.get(path).dependencies.values()].filter(({ absolutePath }) => modules.has(absolutePath));

  /** Finds the given modules and everything that they import directly or indirectly, except lazy imports. */
  function findAllUnder(paths) {
    // The loop also visits the paths that are added to the set in the meantime.
    const found = new Set(paths);
    for (const path of found)
      for (const dependency of importsOf(path)) if (!isLazy(dependency)) found.add(dependency.absolutePath);
    return found;
  }
  return { importsOf, findAllUnder };
}

/**
 * Finds the modules that several groups of screens use, and moves them into the first group's script. `groupsFile`
 * imports the groups lazily, and the app loads the first one first.
 */
function shareThroughFirstGroup(graph, groupsFile) {
  const modules = new Map(graph.dependencies);
  if (!modules.has(groupsFile)) return graph;

  const { importsOf, findAllUnder } = readImports(modules);
  const lazyPathsIn = (path) =>
    importsOf(path)
      .filter(isLazy)
      .map(({ absolutePath }) => absolutePath);

  const groupPaths = lazyPathsIn(groupsFile);
  const [first, ...others] = groupPaths.map((path) => findAllUnder([path]));
  const isHeldByFirst = (path) => first.has(path) || others.filter((group) => group.has(path)).length > 1;
  // Modules that other scripts use too aren't moved.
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

/** Gives each lazy script that isn't a group its own copy of the modules that it shares with other scripts. */
function copyIntoOtherScripts(graph, groupsFile) {
  const modules = new Map(graph.dependencies);
  const original = (path) => graph.dependencies.get(path);
  const { findAllUnder } = readImports(graph.dependencies);
  const atStart = findAllUnder([...graph.entryPoints]);
  const copied = new Map();
  function copyScript(root) {
    const suffix = `${COPY_FOR}${copied.size}`;
    copied.set(root, root + suffix);
    const own = new Set(
      [...findAllUnder([root])].filter(
        (path) => !atStart.has(path) && original(path).output.every(({ type }) => type === 'js/module'),
      ),
    );
    for (const path of own) {
      const dependencies = new Map(original(path).dependencies);
      for (const [key, dependency] of dependencies)
        if (!isLazy(dependency) && own.has(dependency.absolutePath))
          dependencies.set(key, { ...dependency, absolutePath: dependency.absolutePath + suffix });
      modules.set(path + suffix, { ...original(path), path: path + suffix, dependencies });
    }
  }

  for (const path of atStart) {
    if (path === groupsFile || KEPT_AT_HAND.test(path)) continue;
    const dependencies = new Map(original(path).dependencies);
    for (const [key, dependency] of dependencies) {
      const { absolutePath } = dependency;
      if (!isLazy(dependency) || !original(absolutePath) || atStart.has(absolutePath)) continue;
      if (!copied.has(absolutePath)) copyScript(absolutePath);
      dependencies.set(key, { ...dependency, absolutePath: copied.get(absolutePath) });
    }
    modules.set(path, { ...modules.get(path), dependencies });
  }
  return { ...graph, dependencies: modules };
}

/**
 * If two lazy scripts use the same module, Expo adds it to the start-up script by default. If both scripts belong to
 * groups of screens, this moves the module into the first group's script instead. The app always loads that script
 * before those of the other groups.
 */
exports.withSharedScreens = (serialize, groupsFile) => (entryPoint, preModules, graph, options) => {
  // Only the export for browsers is split into several scripts.
  if (!options.serializerOptions?.splitChunks) return serialize(entryPoint, preModules, graph, options);
  return serialize(
    entryPoint,
    preModules,
    shareThroughFirstGroup(copyIntoOtherScripts(graph, groupsFile), groupsFile),
    {
      ...options,
      createModuleId: (path, ...context) =>
        options.createModuleId(path.replace(HELD_BY_FIRST, '').replace(/\?copy-for=\d+$/, ''), ...context),
    },
  );
};
