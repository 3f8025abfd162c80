import { afterEach, expect, it } from 'vitest';
import { HyvContainer, HyvRect, HyvShadow } from '../../toolkit';
import { createDrawing } from './drawing.fixture';
import { getDragFeedback } from './svg-utils';

afterEach(() => document.body.replaceChildren());

it('pictures what is dragged as it stands on the stage, without its effects', () => {
  const context = createDrawing();
  const group = new HyvContainer(context);
  const rect = new HyvRect(context, 5, 15, 30, 40);
  context.getStage().addChild(group);
  group.addChild(rect);
  group.setTranslateX(5);
  group.setTranslateY(5);
  rect.addDrawEffect(new HyvShadow());
  const feedback = getDragFeedback(rect);
  expect(feedback).toMatchObject({ width: 34, height: 44 });
  const picture = feedback?.svg.firstElementChild;
  const place = picture?.firstElementChild;
  expect(picture?.getAttribute('transform')).toBe('translate(-8,-18)');
  expect(place?.getAttribute('transform')).toBe('matrix(1,0,0,1,5,5)');
  expect(place?.firstElementChild?.hasAttribute('filter')).toBe(false);
  expect(context.__getRoot().querySelector('[filter]')).not.toBeNull();
});
