import { registerRenderers } from '../../runtime';
import { panelFormLayout } from './panel-form-layout';
import { panelGroupLayout } from './panel-group-layout';
import { createPanelLabelAndMessage } from './panel-label-and-message';
import { panelPage } from './panel-page';
import { cellFormat, rowLayout, tableLayout } from './table-layout';

registerRenderers('zux', {
  panelPage,
  panelFormLayout,
  panelLabelAndMessage: createPanelLabelAndMessage,
  panelGroupLayout,
  tableLayout,
  rowLayout,
  cellFormat,
});
