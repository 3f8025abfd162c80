/** All that a flow's file may hold. */
export const flowElements = new Set(
  (
    'task-flow-definition default-activity initializer finalizer input-parameter-definition ' +
    'return-value-definition name value class required managed-bean managed-bean-name managed-bean-class ' +
    'managed-bean-scope managed-property property-name property-class view page router case expression ' +
    'outcome default-outcome method-call method parameter return-value fixed-outcome to-string ' +
    'task-flow-call task-flow-reference document id dynamic-task-flow-reference input-parameter ' +
    'pass-by-value input-parameter-map before-listener after-listener task-flow-return control-flow-rule ' +
    'from-activity-id control-flow-case from-outcome if to-activity-id transition'
  ).split(' '),
);
