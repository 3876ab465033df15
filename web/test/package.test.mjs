// The page as the Android package's activity shows it.
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { Phone, serve } from './phone.mjs';

// What the game writes of a player with so many heroes that the arena lets him in.
function save() {
    const heroes = JSON.stringify([1, 2, 3, 4, 5].map(id => ({ k: `0.0.${id}.0`, v: 'True' })));
    const text = `9 ${heroes.length}:quarnfell${heroes}\n`;
    let sum = 0xcbf29ce484222325n;
    for (const byte of Buffer.from(text)) sum = BigInt.asUintN(64, (sum ^ BigInt(byte)) * 0x100000001b3n);
    return Buffer.from(`${sum % 0x7fffffffn + 1n}\n${text}`);
}

let server, phone;
before(async () => {
    server = await serve();
    phone = await Phone.open(server.address + 'worker.js', () => {
        const ask = name => (...values) => asked.push([name, ...values]);
        window.asked = [];
        window.QuarnfellPhone = { vibrate: ask('vibrate'), keepAwake: ask('keepAwake'), close: ask('close') };
    });
    await phone.keep('/save/preferences.copy', save());
    await phone.page.goto(server.address + '?scene=Home', { waitUntil: 'commit' });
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

test('who logs in at the arena sees the field for his name, in a picture of the same size, when the keyboard makes the window small', async () => {
    const look = () => phone.page.locator('#canvas').evaluate(canvas => [canvas.offsetHeight, canvas.getBoundingClientRect().top]);
    for (let tries = 10; !await phone.page.evaluate(() => document.activeElement === line); --tries) {
        assert.ok(tries, 'the field is not entered');
        await phone.tap(0.94, 0.5);  // the arena
        await phone.page.waitForTimeout(1000);
        await phone.tap(0.17, 0.88);  // "Log in"
        await phone.page.waitForTimeout(1000);
    }
    await phone.page.setViewportSize({ width: 915, height: 180 });
    await phone.page.waitForFunction(() => canvas.style.transform);
    const [height, top] = await look();
    assert.equal(height, 412);
    const field = top + 187;
    assert.ok(field > 30 && field < 150, `the field is at ${field}`);
    // As when the player goes on to another field, and the keyboard stays.
    await phone.page.evaluate(() => {
        Module.showKeyboard(false);
        Module.showKeyboard(true);
    });
    assert.deepEqual(await look(), [height, top]);
    await phone.page.setViewportSize({ width: 915, height: 412 });
    for (const panel of ['login', 'arena']) assert.equal(await phone.page.evaluate(() => quarnfell.back()), true, panel);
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
