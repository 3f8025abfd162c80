/*
 * A container with a Java side, as an application's developers would write it. It answers as Java does, and does nothing
 * for the pages' sake: `bindings` belong to a context, keys may be numbers, types are full class names, and collections
 * come without rows. Tests rule it by `javaSide`.
 */
(() => {
  const NULL = { '.null': true };
  const names = {
    applicationScope: { configuration: {} },
    deviceScope: {},
    pageFlowScope: {},
    preferenceScope: {},
    viewScope: {},
  };
  const definition = { beans: {}, bundles: {}, contexts: {}, includes: [] };
  const pageFlowScopes = [];
  const madeBeans = new WeakMap();
  let context = null;

  /** Rows that are told apart by a member. */
  class Collection {
    constructor(rows, { key = 'id', rangeSize = 25 } = {}) {
      Object.assign(this, { rows, key, rangeSize });
    }
    keys() {
      return this.rows.map((row) => row[this.key]);
    }
    find(key) {
      return this.rows.find((row) => String(row[this.key]) === String(key));
    }
    remove(key) {
      this.rows.splice(this.rows.indexOf(this.find(key)), 1);
    }
    move(key, before) {
      const row = this.find(key);
      this.remove(key);
      const place = this.rows.indexOf(this.find(before));
      this.rows.splice(place < 0 ? this.rows.length : place, 0, row);
    }
    fetch(direction, key) {
      const index = this.rows.indexOf(this.find(key));
      const start = direction === 'next' ? index : Math.max(index - this.rangeSize + 1, 0);
      const rows = this.rows.slice(start, start + this.rangeSize);
      return Object.fromEntries(rows.map((row) => [row[this.key], row]));
    }
    get collectionModel() {
      const providers = Object.fromEntries(this.rows.map((row) => [row[this.key], row]));
      return { treeNodeBindings: { keys: this.keys().map(toKey), providers } };
    }
  }

  /** Numbers travel as numbers. */
  const toKey = (key) => Number(key) || key;

  const toJson = (value) =>
    JSON.stringify(value ?? null, function (name) {
      const member = this[name];
      if (member === null || member === undefined) {
        return NULL;
      }
      return member instanceof Date ? { '.type': 'java.util.Date', time: member.getTime() } : member;
    });
  const fromJson = (text) =>
    JSON.parse(text, (_name, member) => {
      if (member?.['.null']) {
        return null;
      }
      return member?.['.type'] === 'java.util.Date' ? new Date(member.time) : member;
    });

  /** Runs an expression, which reads like JavaScript, on the names that are known in the present context. */
  function run(expression, after = '', value = undefined) {
    const bindings = definition.contexts[context];
    const scope = bindings ? { ...names, bindings } : names;
    const text = /^#\{(.*)\}$/s.exec(expression)[1];
    return new Function('scope', 'value', `with (scope) { return (${text}${after}) }`)(scope, value);
  }

  const COLLECTION = /^#\{(.+)\.collectionModel\}$/;

  function read(expression) {
    const value = run(expression);
    const [, id] = COLLECTION.exec(expression) ?? [];
    const type = 'vantrel.qivvq.bindings.dbf.TreeBindings';
    return id ? { '.type': type, id, treeNodeBindings: { keys: value.treeNodeBindings.keys } } : value;
  }

  function toException(error) {
    return {
      '.type': 'java.lang.RuntimeException',
      '.exception': true,
      severity: 'error',
      message: error.message,
    };
  }

  /** What the page has read, to tell it of changes. What stands under `bindings` tells of them by itself. */
  const known = new Map();
  /** The records in which that stands. When another one takes the place of such a record, Java tells of it as a whole. */
  const holders = new Map();

  function toPair(name) {
    const pair = { '.type': 'vantrel.qivvq.framework.api.NameValuePair', name };
    try {
      const value = read(name);
      if (
        /^#\{(?!bindings\.)[\w.]+\}$/.test(name) &&
        !javaSide.plainBeans.includes(name.slice(2).split('.')[0])
      ) {
        known.set(name, toJson(run(name)));
        const holder = name.replace(/\.\w+\}$/, '}');
        // Only its own news tell the page of another one.
        if (holder.includes('.') && !holders.has(holder)) {
          holders.set(holder, run(holder));
        }
      }
      return { ...pair, value };
    } catch (error) {
      return { ...pair, value: toException(error), '.exception': true };
    }
  }

  function pushChanges() {
    const event = { variableChanges: {}, providerChanges: {} };
    for (const [name, former] of [...holders]) {
      const now = run(name.replaceAll('.', '?.'));
      if (!now) {
        holders.delete(name);
      } else if (now !== former) {
        holders.set(name, now);
        event.variableChanges[name.slice(2, -1)] = now;
      }
    }
    for (const [name, former] of [...known]) {
      let now = former;
      try {
        now = toJson(run(name));
      } catch {
        // What it stood in is gone.
        known.delete(name);
      }
      if (now !== former) {
        known.set(name, now);
        const [, path] = COLLECTION.exec(name) ?? [];
        const dirty =
          path && findDirtyRows(JSON.parse(former).treeNodeBindings, JSON.parse(now).treeNodeBindings);
        if (dirty) {
          event.providerChanges[path] = { providers: { dirty } };
        } else {
          event.variableChanges[name.slice(2, -1)] = read(name);
        }
      }
    }
    if (Object.values(event).some((changes) => Object.keys(changes).length)) {
      javaSide.push(event);
    }
  }

  /** Nothing when rows have come, gone or changed places. */
  function findDirtyRows(former, now) {
    const isChanged = (key) => toJson(now.providers[key]) !== toJson(former.providers[key]);
    return toJson(former.keys) === toJson(now.keys)
      ? Object.fromEntries(now.keys.filter(isChanged).map((key) => [key, true]))
      : null;
  }

  const SCOPES = { view: 'viewScope', pageFlow: 'pageFlowScope', application: 'applicationScope' };

  const Model = {
    getValue: (expressions) => expressions.map(toPair),
    setValue: (pairs) => {
      for (const { name, value, '.valueref': isExpression } of pairs) {
        // Whoever writes a value wants to hear of it too, also when a method has put back the former one by then.
        toPair(name);
        if (known.has(name)) {
          known.set(name, null);
        }
        run(name, ' = value', isExpression ? run(value) : value);
      }
      return [];
    },
    evaluateMethodExpression: (method, values) => run(method, '(...value)', values ?? []),
    processBatchRequests: (_flag, requests) =>
      requests.map((request) => {
        try {
          return answer(request);
        } catch (error) {
          return toException(error);
        }
      }),
    pushPageFlowScope: () => {
      pageFlowScopes.push(names.pageFlowScope);
      names.pageFlowScope = {};
    },
    popPageFlowScope: () => {
      names.pageFlowScope = pageFlowScopes.pop();
    },
    setBeanDefinitions: (beans) => {
      for (const { beanName, fqnClassname, scope, props } of beans) {
        const holder = names[SCOPES[scope]];
        /** Where the bean is kept: a page finds its own ones again when the user comes back to it. */
        const keep = () => {
          const owner = scope === 'view' ? qiv.vq.internal.controller.ViewHistory.peek() : holder;
          return madeBeans.get(owner) ?? madeBeans.set(owner, {}).get(owner);
        };
        const make = () => {
          const values = props.map(({ name, value }) => [name, value.startsWith('#{') ? run(value) : value]);
          return Object.assign(definition.beans[fqnClassname](), Object.fromEntries(values));
        };
        const get = () => {
          keep()[beanName] ??= make();
          return keep()[beanName];
        };
        Object.defineProperty(holder, beanName, { get, configurable: true, enumerable: true });
      }
    },
    loadBundle: (name, variable) => {
      names[variable] = definition.bundles[name];
    },
    setContext: (id) => {
      context = id || null;
    },
    getContextId: () => context,
  };

  const IteratorHandler = {
    getKeys: (path) => run(`#{${path}}`).keys().map(toKey),
    fetchSetRelativeTo: (path, ...place) => run(`#{${path}}`).fetch(...place),
  };

  /** Gets what the phone's services answer. */
  const QivvqContainerUtilitiesInternal = {
    asyncContainerScriptFunctionResponseSuccess: (id, answer) => void javaSide.answers.push([id, answer]),
    asyncContainerScriptFunctionResponseFailed: (id, problem) =>
      void javaSide.answers.push([id, 'failed', problem]),
  };

  function answer({ classname, method, params }) {
    javaSide.calls.push(`${classname}.${method}`);
    if (javaSide.refused.includes(method)) {
      throw new Error(`${method} was refused.`);
    }
    return { Model, IteratorHandler, QivvqContainerUtilitiesInternal }[classname.split('.').pop()][method](
      ...params,
    );
  }

  const SERVICES = {
    invokeJavaMethod: answer,
    getZuxIncludeList: () => definition.includes,
    sendEmail: (message) => message,
    getLoginViewInitData: () => [{ isAppLevelLogin: false, featureName: 'Desk', currentUsername: null }],
    login: () => {
      setTimeout(() => displayVantrelErrorMessage('The password is wrong.'), 100);
      throw new Error('401');
    },
  };

  window.javaSide = {
    delay: 0,
    newsDelay: 0,
    refused: [],
    plainBeans: [],
    calls: [],
    answers: [],
    push: (event) => qiv.vq.api.processDataChangeEvent(JSON.parse(toJson(event))),
  };

  /** Calls take effect in their order, which timers don't promise to keep. */
  const waiting = [];

  window.phoneBridge = {
    sessionKey: 1,
    version: '1.0',
    systemVersion: '17.0',
    exec(success, failure, _service, action, args) {
      const request = toJson(args[0]);
      waiting.push(() => {
        let reply = success;
        let result;
        try {
          result = SERVICES[action](fromJson(request));
        } catch (error) {
          [reply, result] = [failure, toException(error)];
        }
        const text = toJson(result);
        setTimeout(() => {
          reply(JSON.parse(text));
          setTimeout(pushChanges, javaSide.newsDelay);
        }, javaSide.delay);
      });
      setTimeout(() => waiting.shift()());
    },
    camera: {
      getPicture(success, failure) {
        success('picture');
        failure('cancelled');
      },
    },
    contacts: { create: (record) => ({ save: (success) => success(record) }) },
    /** For a feature's `model.js`, which stands for the application's own Java classes. */
    model: {
      define({ variables, beans, bundles, contexts, includes = [] }) {
        Object.assign(names, variables);
        Object.assign(definition.beans, beans);
        Object.assign(definition.bundles, bundles);
        Object.assign(definition.contexts, contexts);
        definition.includes.push(...includes);
      },
      collection: (rows, options) => new Collection(rows, options),
    },
  };

  // After the load handlers, by which the page has got ready to listen.
  setTimeout(async () => {
    await import(`${new URLSearchParams(location.search).get('featureRoot')}/model.js`);
    document.dispatchEvent(new Event('deviceready'));
  });
})();
