import { registerRenderers } from '../../runtime';
import { createPanelFormLayout } from './panel-form-layout';
import { createPanelGroupLayout } from './panel-group-layout';
import { createPanelLabelAndMessage } from './panel-label-and-message';
import { panelPage } from './panel-page';
import { createCellFormat, createTableLayout, rowLayout } from './table-layout';

registerRenderers('zux', {
  panelPage,
  panelFormLayout: { create: createPanelFormLayout, laysSideBySide: true },
  panelLabelAndMessage: createPanelLabelAndMessage,
  panelGroupLayout: { create: createPanelGroupLayout, laysSideBySide: true },
  tableLayout: createTableLayout,
  rowLayout,
  cellFormat: createCellFormat,
});
