import { level, logInfoResource } from '../base';
import { callEach, type Failure, type OneOrMore, type Success, toList } from '../el/values/callbacks';

/** A managed bean as it goes to the Java side. */
export class ManagedBeanDefinition {
  constructor(
    private readonly beanName: string | null,
    private readonly fqnClassname: string | null,
    private readonly scope: string | null,
    private readonly props: ManagedPropertyDefinition[],
  ) {}

  getBeanName(): string | null {
    return this.beanName;
  }

  getBeanClass(): string | null {
    return this.fqnClassname;
  }

  getScope(): string | null {
    return this.scope;
  }

  getManagedProperties(): ManagedPropertyDefinition[] {
    return this.props;
  }
}

export class ManagedPropertyDefinition {
  constructor(
    private readonly name: string | null,
    private readonly type: string | null,
    private readonly value: unknown,
  ) {}

  getName(): string | null {
    return this.name;
  }

  getType(): string | null {
    return this.type;
  }

  getValue(): unknown {
    return this.value;
  }
}

let defined = new Set<string | null>();

/** Whether the current flows define a bean of that name. */
export function isDefinedBean(name: string): boolean {
  return defined.has(name);
}

/** Tells the Java side which beans the current flows define. */
export function setBeanDefinitions(
  definitions: OneOrMore<ManagedBeanDefinition>,
  success?: OneOrMore<Success>,
  failure?: OneOrMore<Failure>,
): void {
  const list = toList(definitions);
  defined = new Set(list.map((definition) => definition.getBeanName()));
  if (!qiv.vq.internal.isJavaAvailable()) {
    if (list.length === 0) {
      callEach(toList(success), [null, null], () => {});
      return;
    }
    const method = 'qiv.vq.internal.mb.setBeanDefinitions';
    logInfoResource('QIVInfoBundle', level.SEVERE, method, 'MSG_ERROR_MNGD_BEANS_NOT_SUPPORTED');
  }
  const model = 'vantrel.qivvq.framework.api.Model';
  qiv.vq.api.invokeMethod(model, 'setBeanDefinitions', list, success, failure);
}
