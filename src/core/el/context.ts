import type { JavaMethodRequest } from '../channel/invoke-method';
import { SecurityFunctions } from '../channel/security';
import { VMChannel } from '../channel/vm-channel';
import { PartialRecord } from './partial-record';
import { builtInChain } from './resolvers/built-in';
import type { ELResolver } from './resolvers/resolver';
import type { Failures, Successes } from './values/callbacks';
import { ELVariables } from './variables';

// biome-ignore lint/suspicious/noExplicitAny: each function declares its own arguments
export type MappedFunction = (...args: any[]) => unknown;

const SCOPES = ['viewScope', 'pageFlowScope', 'applicationScope', 'preferenceScope', 'validationScope'];

/** The store of named values that expressions read, the resolvers they are read by, and the way to Java. */
export class ELContext {
  /** Whether paths mean what this script's resolvers make of them. */
  hasBuiltInResolvers = false;
  /** Whether the resolver that was asked last had an answer. */
  resolved = false;
  /** Tells rows whether data changes have reached the cache since they were made. */
  modid = 0;
  private readonly context = new Map<string, unknown>();
  private readonly variables = new ELVariables();
  private readonly functions = new Map<string, MappedFunction>();
  private vmchannel?: VMChannel;
  private security?: SecurityFunctions;

  constructor(private resolver?: ELResolver) {}

  /** The first call makes the built-in chain, and the scopes that every page expects. */
  getELResolver(): ELResolver {
    if (!this.resolver) {
      for (const scope of SCOPES) {
        this.setVariable(scope, new PartialRecord());
      }
      const hardware = Object.assign(new PartialRecord(), { screen: new PartialRecord() });
      const deviceScope = Object.assign(new PartialRecord(), { device: new PartialRecord(), hardware });
      this.setVariable('deviceScope', deviceScope);
      this.resolver = builtInChain();
      this.hasBuiltInResolvers = true;
    }
    return this.resolver;
  }

  setELResolver(resolver: ELResolver): void {
    this.resolver = resolver;
    this.hasBuiltInResolvers = false;
  }

  isPropertyResolved(): boolean {
    return this.resolved;
  }

  setPropertyResolved(resolved: boolean): void {
    this.resolved = resolved;
  }

  getVariableMapper(): ELVariables {
    return this.variables;
  }

  setVariable<T>(name: string, value: T): T {
    return this.variables.setVariable(name, value);
  }

  removeVariable(name: string): void {
    this.variables.removeVariable(name);
  }

  addCompressedReference(path: string): string {
    return this.variables.addCompressedReference(path);
  }

  getWeakReference(path: string): string | undefined {
    return this.variables.getWeakReference(path);
  }

  clearWeakReferences(): void {
    this.variables.clearWeakReferences();
  }

  /** Writes the full path in place of a compressed reference at the head of the text. */
  uncompressReference(text: string): string {
    const dot = text.indexOf('.');
    const head = dot > 0 ? text.slice(0, dot) : text;
    const path = this.variables.resolveWeakReference(head);
    return path === undefined ? text : path + text.slice(head.length);
  }

  getFunctionMapper(): Map<string, MappedFunction> {
    return this.functions;
  }

  setFunction(prefix: string, name: string, mapped: MappedFunction): void {
    this.functions.set(`${prefix}:${name}`, mapped);
  }

  getModId(): number {
    return this.modid;
  }

  updateModId(): void {
    this.modid++;
  }

  getContext(key?: string): unknown {
    return key === undefined ? this.context : this.context.get(key);
  }

  putContext(key: string, object: unknown): void {
    if (key == null) {
      throw new Error('invalid key');
    }
    if (object == null) {
      throw new Error('invalid context object');
    }
    this.context.set(key, object);
  }

  /** Sends a request to the Java side, or puts it into the open batch. */
  invokeJavaMethod(
    featureId: string | null | undefined,
    request: JavaMethodRequest,
    success?: Successes,
    failure?: Failures,
  ): void {
    this.vmchannel ??= new VMChannel(this);
    if (featureId != null) {
      request.featureId = featureId;
    }
    this.vmchannel.nonBlockingCall(request, success, failure);
  }

  invokeSecurityMethod(name: string, ...args: unknown[]): unknown {
    this.security ??= new SecurityFunctions(this);
    const mapped = this.functions.get(`Security:${name}`);
    if (!mapped) {
      throw new Error(`unknown security function ${name}`);
    }
    return mapped(...args);
  }
}
