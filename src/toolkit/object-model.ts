/** What the toolkit asks of a class that it registers; outside functions count as classes too. */
export interface RegisteredClass {
  readonly prototype: object;
  readonly name: string;
  superclass?: object;
}

const typeNames = new WeakMap<RegisteredClass, string>();

/** An object that an outside function has made and that a constructor is to fill instead of its own. */
interface Adoption {
  mark: unknown;
  object: HyvObj;
}
let adoption: Adoption | undefined;

/** The root of the toolkit's classes. */
export class HyvObj {
  /** The host's register of the toolkit's classes, by type name. */
  static owner?: Record<string, unknown>;

  constructor() {
    if (adoption?.mark === new.target) {
      // biome-ignore lint/correctness/noConstructorReturn: an outside function has made the object
      return adoption.object;
    }
  }

  getTypeName(): string {
    return HyvObj.getTypeName(this.constructor as unknown as RegisteredClass);
  }

  clone(): HyvObj | null {
    return null;
  }

  mergeProps(_target: HyvObj): void {}

  /** Registers a class under its type name and, unless the language has done so, links it to its base. */
  static createSubclass(
    type?: RegisteredClass | null,
    base?: RegisteredClass | null,
    typeName?: string,
  ): void {
    if (!type) {
      return;
    }
    if (HyvObj.owner) {
      HyvObj.owner[typeName ?? type.name] = type;
    }
    if (type === base) {
      return;
    }
    if (base) {
      if (!Object.prototype.isPrototypeOf.call(base.prototype, type.prototype)) {
        Object.setPrototypeOf(type.prototype, base.prototype);
      }
      type.superclass = base.prototype;
    }
    if (typeName) {
      typeNames.set(type, typeName);
    }
  }

  static getTypeName(type: RegisteredClass): string {
    return typeNames.get(type) ?? type.name;
  }

  static createCallback<Args extends unknown[], Result>(
    owner: unknown,
    operation: (...args: Args) => Result,
  ): (...args: Args) => Result {
    return (...args) => operation.apply(owner, args);
  }
}

/** Gives a class an operation as its own text would: loops over an object's members pass over it. */
export function addOperation(
  type: { readonly prototype: object },
  name: string,
  value: (...args: never[]) => unknown,
): void {
  Object.defineProperty(type.prototype, name, { configurable: true, writable: true, value });
}

type Constructor = new (...args: unknown[]) => HyvObj & { Init(...args: unknown[]): void };

/** An outside class may have an `Init` of its own, which then makes the object: it runs that of its base. */
const initHandler: ProxyHandler<Constructor> = {
  construct(type, args, outer) {
    const { prototype } = outer as Constructor;
    if (prototype.Init === type.prototype.Init) {
      return Reflect.construct(type, args, outer);
    }
    const object = Object.create(prototype);
    object.Init(...args);
    return object;
  },
};

/**
 * Registers a script's classes under their export names. Each gets an `Init` for outside functions that extend it:
 * it runs the constructor on the object that the function has made already.
 */
export function publishClasses(classes: Record<string, RegisteredClass>): void {
  for (const [name, type] of Object.entries(classes)) {
    const construct = type as unknown as Constructor;
    addOperation(type, 'Init', function Init(this: HyvObj, ...args: unknown[]) {
      const outer = adoption;
      const mark = class {};
      adoption = { mark, object: this };
      try {
        Reflect.construct(construct, args, mark);
      } finally {
        adoption = outer;
      }
    });
    const base = Object.getPrototypeOf(type) as RegisteredClass;
    // Utilities, the classes without a name, are never made, and are one object for us and for scripts.
    const published = type.name ? new Proxy(construct, initHandler) : construct;
    type.prototype.constructor = published;
    HyvObj.createSubclass(published, type === HyvObj ? undefined : base.prototype ? base : HyvObj, name);
  }
}

/** Gives plain functions and constants the form of a class that is never made, as outside code expects it. */
export function utilityClass<Members extends object>(
  members: Members,
  base = HyvObj,
): Members & typeof HyvObj {
  return Object.assign(class extends base {}, members);
}
