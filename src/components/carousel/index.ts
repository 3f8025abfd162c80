import { registerRenderers } from '../../runtime';
import { carousel } from './carousel';
import { carouselItem } from './carousel-item';
import { warnOfUnknownWebView } from './report';

registerRenderers('zux', { carousel, carouselItem });

warnOfUnknownWebView(navigator.userAgent);
