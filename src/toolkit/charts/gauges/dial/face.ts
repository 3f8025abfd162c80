import {
  HyvAgent,
  type HyvContainer,
  HyvImage,
  HyvPoint,
  HyvRectangle,
  listRecords,
  readNumber,
} from '../../../../toolkit';
import type { DialBackground, DialImage } from './defaults';

/** Where things stand on a face that is drawn. */
export interface Face {
  bounds: HyvRectangle;
  pivot: HyvPoint;
  /** Of the circle on which the dial writes its numbers. */
  radius: number;
  labelBounds: HyvRectangle;
}

/** Draws the face into the middle of the bounds, as large as it fits. Without a picture they are the face. */
export function drawFace(
  container: HyvContainer,
  background: DialBackground,
  bounds: HyvRectangle,
  isMirrored: boolean,
): Face {
  const images = listDrawable(background.images);
  const directed = images.filter(({ bidi }) => !!bidi === isMirrored);
  const fitting = directed.length ? directed : images;
  const image = chooseImage(fitting, bounds.w, bounds.h);
  if (!image) {
    return findPlaces(background, bounds, bounds, isMirrored);
  }
  const scale = Math.min(bounds.w / image.width, bounds.h / image.height);
  const [w, h] = [scale * image.width, scale * image.height];
  const face = new HyvRectangle(bounds.x + (bounds.w - w) / 2, bounds.y + (bounds.h - h) / 2, w, h);
  container.addChild(new HyvImage(container.getContext(), image.source, face.x, face.y, w, h));
  return findPlaces(background, face, { w: fitting[0].width, h: fitting[0].height }, isMirrored);
}

/** Those that have all that it takes. */
export function listDrawable(images?: DialImage[] | null): DialImage[] {
  return listRecords(images).filter(({ source, width, height }) => source && width && height);
}

/** The first one that is sharp at a size, on the finer screens of touch devices as well. */
export function chooseImage(images: DialImage[], width: number, height: number): DialImage | undefined {
  const density = HyvAgent.getAgent().isTouchDevice() ? 2 : 1;
  const isSharp = (image: DialImage) =>
    image.source.includes('.svg') || (image.width >= density * width && image.height >= density * height);
  return images.find(isSharp) ?? images.at(-1);
}

/** Scales the places from the image that they were measured on. */
function findPlaces(
  { anchorX, anchorY, radius, metricLabelBounds: label }: DialBackground,
  bounds: HyvRectangle,
  measured: { w: number; h: number },
  isMirrored: boolean,
): Face {
  const [scaleX, scaleY] = [bounds.w / measured.w, bounds.h / measured.h];
  const place = (x: number, y: number, w: number, h: number) => {
    const left = isMirrored ? measured.w - x - w : x;
    return new HyvRectangle(bounds.x + left * scaleX, bounds.y + y * scaleY, w * scaleX, h * scaleY);
  };
  const [left, top] = [readNumber(anchorX), readNumber(anchorY)];
  const hasAnchor = left !== undefined && top !== undefined;
  const { x, y } = hasAnchor
    ? place(left, top, 0, 0)
    : { x: bounds.x + bounds.w / 2, y: bounds.y + bounds.h / 2 };
  return {
    bounds,
    pivot: new HyvPoint(x, y),
    radius: (radius ?? 0) * Math.min(scaleX, scaleY),
    labelBounds: label ? place(label.x, label.y, label.width, label.height) : bounds,
  };
}
