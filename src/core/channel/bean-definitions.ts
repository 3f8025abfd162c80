import { level, logInfoResource } from '../base';
import { callEach, type Failures, type OneOrMore, type Successes, toList } from '../el/values/callbacks';

/** A managed bean as it goes to the Java side. */
export class ManagedBeanDefinition {
  constructor(
    readonly beanName: string | null,
    readonly fqnClassname: string | null,
    readonly scope: string | null,
    readonly props: readonly PropertyRecord[],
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

  getManagedProperties(): readonly PropertyRecord[] {
    return this.props;
  }
}

type PropertyRecord = Pick<ManagedPropertyDefinition, 'name' | 'type' | 'value'>;

export class ManagedPropertyDefinition {
  constructor(
    readonly name: string | null,
    readonly type: string | null,
    readonly value: unknown,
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
  definitions?: OneOrMore<Pick<ManagedBeanDefinition, 'beanName'>> | null,
  success?: Successes,
  failure?: Failures,
): void {
  const list = toList(definitions);
  defined = new Set(list.map((definition) => definition.beanName));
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
