// Defines the model variables that the runtime peer later changes, starting without rows.
phoneBridge.model.define({
  variables: { bench: { rows: phoneBridge.model.collection([]), shown: 1000 } },
});
