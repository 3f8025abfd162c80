import './publish';
import { perfLog } from '../../controller';

const { dtMode, messageBundleBaseUrl = 'js' } = qiv.vq.environment.profile;
if (!dtMode) {
  perfLog('Loading converter lib');
  qiv.vq.api.zux.loadConverterResources(messageBundleBaseUrl);
}
