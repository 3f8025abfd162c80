import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';

/** The deployed files that a script looks things up in, by the script's own file. */
type Needs = Map<string, string[]>;
interface Profile {
  locale: string;
  jsResources: string[];
}
type TagTable = Record<string, Record<string, { js?: string | string[] }>>;

/**
 * Sees to it that boot profiles and tag table load what a script needs before the script itself.
 * A script that isn't written yet is left out of the deployed profiles.
 */
export function checkLoadOrder(www: string, needs: Needs): void {
  for (const file of readdirSync(`${www}/js`).filter((name) => /^profile.*\.json$/.test(name))) {
    const profile = readJson<Profile>(`${www}/js/${file}`);
    profile.jsResources = profile.jsResources.filter((script) => needs.has(script));
    writeFileSync(`${www}/js/${file}`, JSON.stringify(profile, null, 2));
    load(file, ['js/qiv.base.js', profile.locale, ...profile.jsResources], needs);
  }

  const table = `${www}/js/zux-resources.json`;
  if (!existsSync(table)) {
    return;
  }
  // Of the profiles that show pages, the hosted one loads the least.
  const { locale, jsResources } = readJson<Profile>(`${www}/js/profile-hosted.json`);
  for (const tags of Object.values(readJson<TagTable>(table))) {
    for (const [tag, { js = [] }] of Object.entries(tags)) {
      load(`zux-resources.json, ${tag}`, ['js/qiv.base.js', locale, ...jsResources].concat(js), needs);
    }
  }
}

function load(where: string, scripts: string[], needs: Needs): void {
  scripts.forEach((script, i) => {
    const missing = needs.get(script)?.find((needed) => !scripts.slice(0, i).includes(needed));
    if (missing) {
      throw new Error(`${where}: ${script} needs ${missing}, which isn't loaded before it.`);
    }
  });
}

function readJson<T>(path: string): T {
  return JSON.parse(readFileSync(path, 'utf8'));
}
