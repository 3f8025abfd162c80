import { parse } from '../../core';
import { warnOnce } from '../../core/base';
import { Collection } from './collection';
import { HeldRecords } from './held-records';
import { KnownValues } from './known-values';
import { addLateBean } from './late-bean';
import { readMember } from './read-member';
import { ValidationScope, type Validator } from './validation-scope';
import { fromWire, toType, toWire } from './wire';

/** The last row of a collection that a path leads through. */
const ROW = /^.*\.treeNodeBindings\.providers\[(["']).*?\1\]/;

export type Variables = Record<string, unknown>;

export interface ModelDefinition {
  /** Top-level names of expressions -> records with values, lists, collections and methods. */
  variables?: Variables;
  /** Makes the beans that task flows define, by their Java class. */
  beans?: Record<string, () => object>;
  /** Message bundles by base name. */
  bundles?: Record<string, Record<string, string>>;
  /** By the expression that a field is bound to. */
  validators?: Record<string, Validator>;
  /** Scripts and style sheets for all pages, from the feature's folder. */
  includes?: Include[];
}

interface Include {
  type: 'StyleSheet' | 'JavaScript';
  file: string;
}

interface BeanDefinition {
  beanName: string;
  fqnClassname: string;
  scope: string;
  props: { name: string; type?: string | null; value: string }[];
}

const SCOPES = { view: 'viewScope', pageFlow: 'pageFlowScope', application: 'applicationScope' } as const;

/** What the Java side holds for the feature. */
class Model {
  readonly definition: Required<ModelDefinition> = {
    variables: {},
    beans: {},
    bundles: {},
    validators: {},
    includes: [],
  };
  private readonly context = new qiv.vq.internal.el.ELContext();
  private readonly pageFlowScopes: Variables[] = [];
  private readonly known = new KnownValues(new HeldRecords((expression) => this.evaluate(expression)));
  private readonly validationScope = new ValidationScope(
    this.definition.validators,
    (expression) => this.evaluate(this.locate(expression)),
    (expression) => this.checkVariables(expression),
  );

  constructor() {
    this.context.getELResolver();
    for (const scope of [...Object.values(SCOPES), 'preferenceScope']) {
      // There is nobody who could tell more of them.
      this.context.setVariable(scope, {});
    }
  }

  // Authors may take what they call out of the model: `const { define } = phoneBridge.model`.
  readonly define = (definition: ModelDefinition): void => {
    const { variables = {}, beans = {}, bundles = {}, validators = {}, includes = [] } = definition;
    const parts = Object.keys(this.definition);
    for (const name of Object.keys(definition).filter((each) => !parts.includes(each))) {
      warnOnce('zux', 'model', `define: There is no part "${name}", but ${parts.join(', ')}.`);
    }
    for (const field of Object.keys(validators).filter((each) => !each.startsWith('#{'))) {
      warnOnce('zux', 'model', `define: The validator "${field}" needs an expression, #{${field}}.`);
    }
    for (const [name, value] of Object.entries(variables)) {
      const existing = this.variable(name);
      this.context.setVariable(name, existing ? Object.assign(existing, value) : value);
    }
    Object.assign(this.definition.beans, beans);
    Object.assign(this.definition.bundles, bundles);
    Object.assign(this.definition.validators, validators);
    this.definition.includes.push(...includes);
    this.context.setVariable('validationScope', this.validationScope);
  };

  readonly collection = (...args: ConstructorParameters<typeof Collection>): Collection =>
    new Collection(...args);

  /** Changes the model from outside a call of the page, as a message from a server would. */
  readonly change = (step?: () => void): void => {
    step?.();
    this.known.pushChanges((name) => this.read(name));
  };

  variable(name: string): Variables {
    return this.context.getVariableMapper().resolveVariable(name) as Variables;
  }

  /** The value of an expression, in the form in which the page gets it. */
  read(expression: string): unknown {
    const isPath = parse(expression).isPath();
    const [, path] = (isPath && /^#\{(.+)\.collectionModel\}$/.exec(expression)) || [];
    const collection = path && this.evaluate(this.locate(`#{${path}}`));
    const value = toWire(
      collection instanceof Collection ? collection.toModel(path) : this.evaluate(this.locate(expression)),
    );
    // The page knows by itself what follows from a path's change.
    if (isPath) {
      this.known.note(this.fix(expression), value);
    }
    return value;
  }

  /** An index may lead elsewhere later, and the page still knows what stands where it has led. */
  private fix(path: string): string {
    return `#{${parse(path).toFixedPath(this.context)}}`;
  }

  /** Pages may name a value `name.inputValue`, and one of a row `row.bindings.name.inputValue`. */
  private locate(expression: string): string {
    const path = expression.replace(/\]\.bindings\./g, '].');
    const value = path.replace(/\.inputValue\}$/, '}');
    const isOwnMember =
      value !== path && (this.evaluate(value) as Variables | null)?.inputValue !== undefined;
    return isOwnMember ? path : value;
  }

  /** What isn't set reads as null, as long as there is something to read it from. */
  evaluate(expression: string): unknown {
    const parsed = parse(expression);
    try {
      const value = parsed.evaluate(this.context);
      if (value !== undefined || !parsed.isPath()) {
        return value;
      }
    } catch (error) {
      this.checkVariables(expression);
      if (!parsed.isPath()) {
        throw error;
      }
    }
    const [, base, name] = /^#\{(.+)\.(\w+)\}$/.exec(expression) ?? [];
    const holder = base ? this.evaluate(`#{${base}}`) : null;
    if (holder !== null && typeof holder !== 'object') {
      throw new Error(`There is no "${name}" in ${expression}`);
    }
    return holder && readMember(holder, name, expression);
  }

  private checkVariables(expression: string): void {
    for (const path of parse(expression).dependentObjects()) {
      const [name] = path.split('.');
      if (this.variable(name) === undefined) {
        throw new Error(`There is no variable ${name} in ${expression}`);
      }
    }
  }

  write({ name, value, ...marks }: { name: string; value: unknown; '.valueref'?: boolean }): void {
    const source = marks['.valueref'] ? this.evaluate(String(value)) : fromWire(value);
    const place = this.locate(name);
    const [row] = ROW.exec(this.fix(place)) ?? [];
    if (row && !this.evaluate(`${row}}`)) {
      throw new Error(`There is no row any more to write ${name} to`);
    }
    // It says what is misspelt: writing would make a new member of that name.
    this.evaluate(place);
    const target = new qiv.vq.el.ValueExpression(this.context, parse(place), 'object');
    target.setValue(this.context, source);
    if (!marks['.valueref']) {
      this.known.noteWritten(this.fix(name), toWire(source));
    }
    this.validationScope.judge(name);
  }

  /** The next rows of the collection at a path. */
  fetchRows(path: string, direction: string, key: string): unknown {
    const rows = toWire(this.collectionAt(path).fetch(direction, key));
    // The page knows more of it now.
    this.read(`#{${path}.collectionModel}`);
    return rows;
  }

  collectionAt(path: string): Collection {
    const collection = this.evaluate(this.locate(`#{${path}}`));
    if (collection instanceof Collection) {
      return collection;
    }
    throw new Error(`${path} is no collection`);
  }

  /** Calls the method that an expression names, on the bean that it stands on. */
  async call(expression: string, values: unknown[], types: string[] = []): Promise<unknown> {
    const [, path, method] = /^#\{(.+)\.(\w+)\}$/.exec(expression) ?? [];
    const [name] = path?.split(/[.[]/) ?? [];
    if (name && this.variable(name) === undefined) {
      throw new Error(
        `There is no variable ${name} to call ${expression} on. For a row's own method, copy the row's id with a <zux:setPropertyListener>, and call a method of the model.`,
      );
    }
    const bean = path && (this.evaluate(`#{${path}}`) as Record<string, unknown> | null);
    if (!bean || typeof bean[method] !== 'function') {
      throw new Error(`There is no method ${expression}`);
    }
    return toWire(await bean[method](...values.map((value, i) => toType(fromWire(value), types[i]))));
  }

  /** What the caller's page shows stays as it is; the called flow starts with nothing. */
  pushPageFlowScope(): void {
    this.known.forget('pageFlowScope');
    this.pageFlowScopes.push(this.variable('pageFlowScope'));
    this.context.setVariable('pageFlowScope', {});
  }

  popPageFlowScope(): void {
    this.known.forget('pageFlowScope');
    this.context.setVariable('pageFlowScope', this.pageFlowScopes.pop() ?? {});
  }

  defineBeans(definitions: BeanDefinition[]): void {
    for (const { beanName, fqnClassname, scope, props } of definitions) {
      const make = this.definition.beans[fqnClassname];
      if (!make) {
        throw new Error(`There is no class ${fqnClassname}`);
      }
      const holder = this.variable(SCOPES[scope as keyof typeof SCOPES] ?? 'applicationScope');
      addLateBean(holder, beanName, scope === 'view', () => {
        const values = props.map(({ name, type, value }) => [name, toType(this.evaluate(value), type)]);
        return Object.assign(make(), Object.fromEntries(values));
      });
    }
  }

  loadBundle(name: string, variable: string): void {
    this.context.setVariable(variable, this.definition.bundles[name] ?? {});
  }
}

export const model = new Model();
