type Beans = Record<string, unknown>;

/** The beans that have been made, by the scope or the view that they live as long as. */
const beansOf = new WeakMap<object, Beans>();

/** Has the scope make a bean when it is first read: by then the flow has its parameters. */
export function addLateBean(scope: Beans, name: string, isOfView: boolean, make: () => object): void {
  if ('value' in (Object.getOwnPropertyDescriptor(scope, name) ?? {})) {
    return;
  }
  const findBeans = () => {
    // The history has the same record whenever the user comes back to the view.
    const owner = (isOfView && qiv.vq.internal.controller.ViewHistory.peek()) || scope;
    const beans = beansOf.get(owner) ?? {};
    beansOf.set(owner, beans);
    return beans;
  };
  Object.defineProperty(scope, name, {
    get() {
      const beans = findBeans();
      beans[name] ??= make();
      return beans[name];
    },
    set(bean) {
      findBeans()[name] = bean;
    },
    configurable: true,
    enumerable: true,
  });
}
