import { watchErrors } from './errors';
import '../src/core/base';
import dejaVu from 'dejavu-fonts-ttf/ttf/DejaVuSans.ttf?url';

watchErrors();

// Texts are as wide on every machine, whatever fonts it has: drawings ask for this family first.
const font = new FontFace('tahoma', `url(${dejaVu})`);
document.fonts.add(await font.load());
