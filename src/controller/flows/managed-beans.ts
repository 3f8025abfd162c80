export class ManagedBeanDefinition {
  static readonly APPLICATION = 'application';
  static readonly PAGE_FLOW = 'pageFlow';
  static readonly VIEW = 'view';

  constructor(
    readonly beanName: string | null,
    readonly beanClass: string | null,
    readonly beanScope: string | null,
    readonly managedProperties: ManagedPropertyDefinition[],
  ) {}
}

export class ManagedPropertyDefinition {
  constructor(
    readonly name: string | null,
    readonly type: string | null,
    readonly value: string | null,
  ) {}
}
