import { expect, it } from 'vitest';
import { usePhone } from './phone';

const phone = usePhone();

it.each(['featureRoot', 'zux_dtmode=true&featureRoot'])(
  'opens no feature of another server (%s)',
  async (key) => {
    const page = await phone.open('/qiv.login.android.html');
    const asked: string[] = [];
    page.on('request', (request) => asked.push(request.url()));
    // It says so in the console, too.
    page.removeAllListeners('console');
    await page.goto(`/bootstrap.html?${key}=http://other.example/x&file=jobs.zux`);
    await page.getByText("http://other.example/x isn't opened").waitFor();
    expect(asked.filter((url) => url.includes('other.example/x/'))).toEqual([]);
  },
);
