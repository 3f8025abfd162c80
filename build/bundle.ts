import { rolldown } from 'rolldown';
import { leadsToOtherScript, scriptOf } from './borders';
import type { Script } from './scripts';

/** Builds one script and returns the scripts that it looks things up in. */
export async function bundleScript(script: Script, scripts: Script[], www: string): Promise<Script[]> {
  const needed = new Set<Script>();
  const bundle = await rolldown({
    input: `${script.folder}/index.ts`,
    // The oldest that know all else that the runtime uses.
    transform: { target: ['ios15.4', 'chrome92'] },
    // Those that several scripts share stand in files of their own.
    optimization: { inlineConst: true },
    external: (id, importer, isResolved) =>
      !isResolved && id.startsWith('.') && !!importer && leadsToOtherScript(id, importer, scripts),
  });
  try {
    await bundle.write({
      file: `${www}/${script.file}`,
      format: 'iife',
      name: `qiv.modules.${script.name}`,
      extend: true,
      globals: (id) => {
        const other = scriptOf(id, scripts) as Script;
        needed.add(other);
        return `qiv.modules.${other.name}`;
      },
      minify: true,
      comments: false,
      sourcemap: true,
    });
  } finally {
    await bundle.close();
  }
  return [...needed];
}
