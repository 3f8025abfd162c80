import { arrangeChildren, registerRenderers, withUpkeep } from '../../runtime';
import { panelFormLayout } from './panel-form-layout';
import { panelGroupLayout } from './panel-group-layout';
import { createPanelLabelAndMessage } from './panel-label-and-message';
import { panelPage } from './panel-page';
import { createCellFormat, rowLayout, tableLayout } from './table-layout';

registerRenderers('zux', {
  panelPage,
  panelFormLayout,
  panelLabelAndMessage: createPanelLabelAndMessage,
  panelGroupLayout,
  tableLayout,
  rowLayout,
  cellFormat: withUpkeep(createCellFormat, { arrange: arrangeChildren }),
});
