import { getLocalValue } from '../../core';
import { getElValue } from '../util/el-values';

const HEIGHT = '#{deviceScope.hardware.screen.availableHeight}';
const WIDTH = '#{deviceScope.hardware.screen.availableWidth}';

/** On newer iOS devices the page has the size that the device tells, not that of the web view. */
export function followDeviceSize(): void {
  if (!document.documentElement.classList.contains('zux-ios')) {
    return;
  }
  document.addEventListener('showpagecomplete', () => {
    const { phoneBridge } = window as { phoneBridge?: { systemVersion?: string } };
    if (Number.parseFloat(phoneBridge?.systemVersion ?? '') >= 7) {
      qiv.vq.internal.zux._handleDeviceDimensionChanges = takeDeviceSize;
      takeDeviceSize();
    }
  });
}

function takeDeviceSize(): void {
  const height = getLocalValue(HEIGHT);
  if (height === undefined) {
    // A model without them needs no message: the page keeps the size that it has.
    getElValue([HEIGHT, WIDTH], true).done((_request, [first, second]) => resize(first.value, second.value));
  } else {
    resize(height, getLocalValue(WIDTH));
  }
}

function resize(height: unknown, width: unknown): void {
  document.body.style.height = `${height}px`;
  document.body.style.width = `${width}px`;
}
