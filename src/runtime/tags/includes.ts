import { inWww, level, loadJsonFile, loadOwnScript, logInfoResource } from '../../core/base';
import { STYLE_SHEET_LIMIT } from '../../core/base/times.data';
import { all, Deferred, make, type Result } from '../../platform/dom';
import { log } from '../display/log';
import type { ZuxTag } from './zux-tag';

interface TagCode {
  js?: string | string[];
  css?: string | string[];
}

/** Namespace -> tag, or "*" for every tag -> the files that implement it. */
type TagTable = Record<string, Record<string, TagCode>>;

type TagCodes = Map<string, Map<string, TagCode>>;

/** Read with the first page. */
let tagTable: TagCodes | undefined;
const requested = new Set<string>();

function readTagTable(): TagCodes {
  const tagCodes: TagCodes = new Map();
  loadJsonFile<TagTable>(
    inWww('js/zux-resources.json'),
    false,
    (table) => {
      for (const [namespace, tags] of Object.entries(table)) {
        tagCodes.set(namespace, new Map(Object.entries(tags)));
      }
      log.debug('Successfully loaded the resources JSON file.');
    },
    () => log.error('Unable to load the resources JSON file.'),
  );
  return tagCodes;
}

/** Whether the table names the tag. */
export function hasTagCode({ namespace, name }: ZuxTag): boolean {
  return tagTable?.get(namespace)?.has(name) ?? false;
}

interface Include {
  path: string;
  include: (path: string) => Result<unknown>;
}

/** What implements the tags of the tree: the code of a tag before that of its children. */
function listTagCode({ namespace, name, children }: ZuxTag): Include[] {
  tagTable ??= readTagTable();
  const tags = tagTable.get(namespace);
  const own = [tags?.get('*'), tags?.get(name)].flatMap((code) => [
    ...[code?.js ?? []].flat().map((path) => ({ path: inWww(path), include: includeScript })),
    ...[code?.css ?? []].flat().map((path) => ({ path: inWww(path), include: includeCss })),
  ]);
  return [...own, ...children.flatMap(listTagCode)];
}

/** Brings the code of every tag in the tree. */
export function includeTagCode(tag: ZuxTag): Result<unknown> {
  return all(listTagCode(tag).map(({ path, include }) => include(path)));
}

/** The same for a page that waits for answers: until it has them all, it takes them between two scripts. */
export async function loadTagCode(tag: ZuxTag, answers: Result<unknown>): Promise<void> {
  for (const { path, include } of listTagCode(tag)) {
    if (!requested.has(path)) {
      include(path);
      // The browser may draw meanwhile, which takes its time too.
      if (answers.state() === 'pending') {
        await takeMessages();
      }
    }
  }
}

/** A timer would make each script after the first few wait. */
function takeMessages(): Promise<unknown> {
  const { port1, port2 } = new MessageChannel();
  port2.postMessage(null);
  return new Promise((resolve) => {
    port1.onmessage = resolve;
  });
}

/** Loads and runs a script, once in the life of the page. The result is settled when this returns. */
export function includeScript(path: string): Result {
  const included = new Deferred();
  if (requested.has(path)) {
    return included.resolve();
  }
  requested.add(path);
  loadOwnScript(
    path,
    () => {
      log.debug(`Added JS resource: ${path}`);
      included.resolve();
    },
    () => {
      logFailure('zux.includeScript', path);
      included.reject();
    },
  );
  return included;
}

/** Adds a style sheet, once. Resolves when it is there; one that takes too long counts as failed. */
export function includeCss(path: string): Result<HTMLLinkElement | undefined> {
  const included = new Deferred<HTMLLinkElement | undefined>();
  if (requested.has(path)) {
    return included.resolve(undefined);
  }
  requested.add(path);
  const link = make('link', { rel: 'stylesheet', type: 'text/css', href: path });
  const fail = () => {
    if (included.state() === 'pending') {
      logFailure('zux.includeCss', path);
      included.reject();
    }
  };
  const limit = setTimeout(fail, STYLE_SHEET_LIMIT);
  link.onload = () => {
    clearTimeout(limit);
    log.debug(`CSS resource loaded: ${path}`);
    included.resolve(link);
  };
  link.onerror = () => {
    clearTimeout(limit);
    fail();
  };
  document.head.append(link);
  log.debug(`Added CSS resource: ${path}`);
  return included;
}

function logFailure(method: string, path: string): void {
  logInfoResource('ZUXInfoBundle', level.SEVERE, method, 'MSG_FAILED_TO_LOAD', path);
}
