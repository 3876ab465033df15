// What a frame costs in a late battle, on processors of several speeds. The work is the page's own thread's; drawing
// itself is done in software here, so a phone's graphics chip has to tell the rest.
import { readFileSync } from 'node:fs';
import { Phone, serve } from './phone.mjs';

const SECONDS = 10;
const server = await serve();
const phone = await Phone.open(`${server.address}worker.js`, () => {
    const next = requestAnimationFrame.bind(window);
    window.frames_ = [];
    window.requestAnimationFrame = frame => next(time => {
        const begun = performance.now();
        frame(time);
        frames_.push(performance.now() - begun);
    });
});
await phone.keep('/save/preferences.sqlite', readFileSync(`${process.env.SAVE}/preferences.sqlite`));
await phone.keep('/save/preferences.copy', readFileSync(`${process.env.SAVE}/preferences.copy`));
await phone.page.goto(`${server.address}?scene=GamePlay&seed=1`);
await phone.started();
await phone.page.waitForTimeout(5000);
await phone.tap(0.9, 0.1);  // Auto
const processor = await phone.context.newCDPSession(phone.page);
console.log('slowed   frames a second   work: median   95 %   longest (ms)');
for (const rate of [1, 4, 6]) {
    await processor.send('Emulation.setCPUThrottlingRate', { rate });
    await phone.page.waitForTimeout(2000);
    await phone.page.evaluate(() => { frames_.length = 0; });
    await phone.page.waitForTimeout(SECONDS * 1000);
    const work = (await phone.page.evaluate(() => frames_)).sort((a, b) => a - b);
    const at = share => work[Math.floor((work.length - 1) * share)].toFixed(1);
    console.log([`${rate} times`, (work.length / SECONDS).toFixed(1), at(0.5), at(0.95), at(1)].map((text, i) => text.padStart([7, 18, 15, 7, 10][i])).join(''));
}
await phone.close();
await server.stop();
