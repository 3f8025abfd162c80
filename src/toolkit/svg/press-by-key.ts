/** What says that it is a button takes the keys of one. A page that serves them itself has prevented the event. */
function press(event: KeyboardEvent): void {
  const { defaultPrevented, key, target } = event;
  const isPress = !defaultPrevented && (key === 'Enter' || key === ' ');
  if (isPress && target instanceof SVGElement && target.matches('[role=button]')) {
    event.preventDefault();
    const { x, y, width, height } = target.getBoundingClientRect();
    const middle = { clientX: x + width / 2, clientY: y + height / 2 };
    target.dispatchEvent(new MouseEvent('click', { bubbles: true, ...middle }));
  }
}

document.addEventListener('keydown', press);
