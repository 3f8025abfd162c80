import { afterEach, expect, it, vi } from 'vitest';
import { serveFiles } from '../../../test/served-files';
import '../../controller';
import { getLocalValue } from '../../core';
import { loadMockModel } from './mock-model';

afterEach(() => vi.unstubAllGlobals());

it("takes the values from the feature's file, and from the Java side without one", () => {
  qiv.vq.environment.profile = { dtMode: false, mockData: true };
  serveFiles({});
  loadMockModel();
  expect(qiv.vq.environment.profile.mockData).toBe(false);

  qiv.vq.environment.profile.mockData = true;
  serveFiles({ 'model.jso': '{ "jobs": { "count": 3 }, "applicationScope": { "user": "Ann" } }' });
  loadMockModel();
  expect(qiv.vq.environment.profile.mockData).toBe(true);
  expect(getLocalValue('#{jobs.count}')).toBe(3);
  expect(getLocalValue('#{applicationScope.user}')).toBeUndefined();
});
