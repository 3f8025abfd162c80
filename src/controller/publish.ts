import { namespace } from '../core/base';
import * as activities from './flows/activities';
import { ActivityId, logicalViewIdToActivityId } from './flows/activity-id';
import { ControlFlowCase, ControlFlowRule } from './flows/control-flow-rule';
import { ManagedBeanDefinition, ManagedPropertyDefinition } from './flows/managed-beans';
import { getTaskFlowDefinition } from './flows/metadata-service';
import { TaskFlowDefinition, TaskFlowInputParameter } from './flows/task-flow-definition';
import { TaskFlowId } from './flows/task-flow-id';
import { xmlParsers } from './flows/xml-parsers';
import { getInitialViewId, handleNavigation, settle, takeBackView } from './navigation-handler';
import { NavigationResult } from './navigation-result';
import { publishGetters } from './published-getters';
import { BACK_NAV_OUTCOME, BACK_NAV_OUTCOME_OLD } from './routing/control-flow-engine';
import { NO_WAY_BACK } from './routing/navigation-results';
import { giveUp } from './routing/work';
import type { Flows, Navigation, Utilities } from './signatures';
import { ControllerState } from './state/controller-state';
import {
  finalize,
  getControllerState,
  initialize,
  loadBootstrapMetadata,
  reinitialize,
} from './state/qivc-context';
import { TaskFlowStackEntry } from './state/task-flow-stack-entry';
import { ViewHistoryItem } from './state/view-history-item';
import * as ElUtil from './util/el-util';
import { ElUtilMock } from './util/el-util-mock';
import { addFeatureRootPrefix } from './util/feature-root';
import * as IdUtil from './util/id-util';
import * as LogUtil from './util/log-util';
import * as MsgUtil from './util/msg-util';
import { resultToBoolean } from './util/result-to-boolean';
import * as UrlUtil from './util/url-util';
import * as XmlUtil from './util/xml-util';

const publicNames = {
  NavigationHandler: { getInitialViewId, handleNavigation },
  NavigationResult,
  Util: { addFeatureRootPrefix },
} satisfies Navigation;

const internalNames = {
  ControlFlowEngine: { BACK_NAV_OUTCOME, BACK_NAV_OUTCOME_OLD, NO_WAY_BACK },

  QivcContext: { initialize, finalize, reinitialize, getControllerState },
  ControllerState,
  TaskFlowStackEntry,
  ViewHistoryItem,

  MetadataService: { getTaskFlowDefinition, loadBootstrapMetadata },
  ...xmlParsers,
  TaskFlowId,
  ActivityId,
  ViewIdUtil: { logicalViewIdToActivityId },
  TaskFlowDefinition,
  TaskFlowInputParameter,
  ...activities,
  ControlFlowRule,
  ControlFlowCase,
  ManagedBeanDefinition,
  ManagedPropertyDefinition,

  ElUtil: { ...ElUtil, resultToBoolean, currentBeanDefs: [] as ManagedBeanDefinition[] },
  ElUtilMock,
  IdUtil: { ...IdUtil },
  LogUtil: { ...LogUtil },
  MsgUtil: { ...MsgUtil },
  UrlUtil: { ...UrlUtil },
  XmlUtil: { ...XmlUtil },
} satisfies Flows & Utilities & Record<string, unknown>;

/** The view on screen, for the page runtime. */
const ViewHistory = {
  peek: () => getControllerState().peekView(),
  settle,
  takeBack: takeBackView,
  giveUp,
};

type PublicNames = typeof publicNames;
type InternalNames = typeof internalNames;
declare global {
  interface Qiv {
    /** The feature's folder; null when addresses are relative to the host page. */
    FEATURE_ROOT: string | null;
    ZUX_DTMODE: boolean;
  }
  interface QivInternalController {
    ViewHistory: typeof ViewHistory;
  }
  interface Qivc extends PublicNames {
    internal: InternalNames;
  }
}
Object.assign(qiv, { FEATURE_ROOT: null, ZUX_DTMODE: false });
Object.assign(qiv.vq.internal.controller, { ViewHistory });
Object.assign(namespace('qivc'), publicNames);
Object.assign(namespace('qivc.internal'), internalNames);
publishGetters();
