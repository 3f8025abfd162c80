import './publish';
import { perfLog } from '../../controller';
import { inWww } from '../../core/base';

const { dtMode, messageBundleBaseUrl = 'js' } = qiv.vq.environment.profile;
if (!dtMode) {
  perfLog('Loading converter lib');
  qiv.vq.api.zux.loadConverterResources(inWww(messageBundleBaseUrl));
}
