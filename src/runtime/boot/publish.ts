import { showFirstZuxPage } from './show-first-page';

declare global {
  interface QivInternal {
    BUILD_CONFIGURATION?: 'release';
  }
  interface QivInternalApi {
    showFirstZuxPage: typeof showFirstZuxPage;
  }
}
qiv.ZUX_DTMODE = qiv.vq.environment.profile.dtMode;
Object.assign(qiv.vq.internal, { BUILD_CONFIGURATION: 'release' });
Object.assign(qiv.vq.internal.api, { showFirstZuxPage });
