// The page as the Android package's activity shows it.
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { Phone, serve } from './phone.mjs';

let server, phone;
before(async () => {
    server = await serve();
    phone = await Phone.open(server.address + '?scene=Home', () => {
        const ask = name => (...values) => asked.push([name, ...values]);
        window.asked = [];
        window.QuarnfellPhone = { vibrate: ask('vibrate'), keepAwake: ask('keepAwake'), close: ask('close') };
    });
    await phone.started();
});
after(async () => {
    await phone?.close();
    await server?.stop();
});

test('the motor is told how strong, in the steps that Android knows', async () => {
    await phone.page.evaluate(() => Module.vibrate(60, Math.fround(200 / 255)));
    assert.deepEqual(await phone.page.evaluate(() => asked.pop()), ['vibrate', 60, 200]);
});

test('the picture keeps its size when the keyboard makes the window small, and shows the field', async () => {
    const look = () => phone.page.locator('#canvas').evaluate(canvas => [canvas.offsetHeight, canvas.getBoundingClientRect().top]);
    await phone.tap(0.2, 0.8);  // where the home screen has nothing to press
    await phone.page.evaluate(() => Module.showKeyboard(true));
    await phone.page.setViewportSize({ width: 915, height: 180 });
    await phone.page.waitForFunction(() => canvas.style.transform);
    const [height, top] = await look();
    assert.equal(height, 412);
    assert.ok(top + 0.8 * 412 > 0 && top + 0.8 * 412 < 180, `the field is at ${top + 0.8 * 412}`);
    await phone.page.evaluate(() => Module.showKeyboard(false));
    await phone.page.setViewportSize({ width: 915, height: 412 });
    await phone.page.waitForFunction(() => !canvas.style.height);
    assert.deepEqual(await look(), [412, 0]);
});

test('the back key leads out of the game, which saves before it closes', async () => {
    await phone.page.waitForTimeout(4000);
    const before = await phone.saved();
    const isClosed = () => phone.page.waitForFunction(() => asked.some(([name]) => name === 'close'), null, { timeout: 5000 });
    for (let tries = 5, closed = false; !closed; --tries) {
        assert.ok(tries, 'the game does not end');
        assert.equal(await phone.page.evaluate(() => quarnfell.back()), true);
        await phone.page.waitForTimeout(2000);
        await phone.tap(0.365, 0.78);  // "Quit", where the home screen below it has nothing to press
        closed = await isClosed().catch(() => false);
    }
    assert.notDeepEqual(await phone.saved(), before);
    assert.equal(await phone.page.evaluate(() => quarnfell.back()), false);
    assert.deepEqual(phone.errors, []);
});

test('a phone whose web view is too old says so', async () => {
    const old = await phone.context.newPage();
    await old.addInitScript(() => { delete WebAssembly.Tag; });
    await old.goto(server.address);
    await old.getByText('too old for Quarnfell').waitFor();
});
