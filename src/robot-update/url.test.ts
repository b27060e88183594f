import { expect, test } from 'vitest';
import { buildRobotHttpUrl, type RobotHttpHost } from './url.ts';

test('a login or a wish for safety leads to HTTPS, except over the cable and on the robot itself', () => {
  const cases: Array<[host: RobotHttpHost, options: object, origin: string]> = [
    [{ ip: '192.168.1.10' }, { token: 'abc' }, 'https://192.168.1.10:32313'],
    [{ ip: '192.168.1.10' }, { secure: true }, 'https://192.168.1.10:32313'],
    [{ ip: '192.168.1.10', port: 31950 }, { secure: true }, 'https://192.168.1.10:32313'],
    [{ ip: '192.168.1.10', port: 8080 }, { secure: true }, 'https://192.168.1.10:8080'],
    [{ ip: '192.168.1.10', port: null }, { token: '' }, 'http://192.168.1.10:31950'],
    [{ ip: '192.168.1.10', port: 32313 }, {}, 'http://192.168.1.10:32313'],
    [{ ip: 'quillmark-usb' }, { token: 'abc', secure: true }, 'http://quillmark-usb:31950'],
    [{ ip: '127.0.0.1' }, { secure: true }, 'http://127.0.0.1:31950'],
    [{ ip: 'fd00::1' }, {}, 'http://[fd00::1]:31950'],
  ];
  for (const [host, options, origin] of cases) {
    expect(buildRobotHttpUrl(host, '/runs/1/download?runLog=true', options)).toBe(
      `${origin}/runs/1/download?runLog=true`,
    );
    expect(buildRobotHttpUrl(host, 'server/update', options)).toBe(`${origin}/server/update`);
  }
});
