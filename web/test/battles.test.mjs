import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import { test } from 'node:test';

// A rival's team and a repeated seed must come to the same end on every device.
test('the browser\'s program plays the desktop\'s battles', () => {
    const cwd = fileURLToPath(new URL('../..', import.meta.url));
    const play = (program, battle) => {
        const output = execFileSync(program[0], [...program.slice(1), ...battle.split(' ')], { cwd, encoding: 'utf8', stdio: 'pipe' });
        const { realSeconds, ...ended } = JSON.parse(output.trim().split('\n').at(-1));
        return ended;
    };
    for (const battle of [
        '--stage 101 --seed 3',
        '--stage 118 --won 17 --team 2:9:2,5:8:1,9:7:1 --player keen --seed 4',
        '--stage 152 --won 50 --team 1:20:3,8:18:2,12:15:2,16:15:1,17:12:1 --seed 5',
        '--stage 170 --won 70 --team 3:30:4,6:30:3,10:28:3,14:25:2 --crowd 100 --seed 6',
    ])
        assert.deepEqual(play(['node', '--no-experimental-fetch', 'build-phone/battle.js'], battle), play(['build/battle'], battle), battle);
});
