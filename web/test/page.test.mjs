import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { Phone, serve } from './phone.mjs';

let server, phone;
before(async () => {
    server = await serve();
    phone = await Phone.open(server.address + '?fbclid=1&utm_source=friends', () => {  // as networks write links
        window.waits = 0;
        WebGLRenderingContext.prototype.checkFramebufferStatus = function () { return ++waits, this.FRAMEBUFFER_COMPLETE; };
        new MutationObserver(() => {
            if ('firstSeen' in window || !document.getElementById('loading').hidden) return;
            const pixel = new OffscreenCanvas(1, 1).getContext('2d');
            pixel.drawImage(document.getElementById('canvas'), 0, 0, 1, 1);
            window.firstSeen = [...pixel.getImageData(0, 0, 1, 1).data];
        }).observe(document, { subtree: true, attributeFilter: ['hidden'] });
    });
    await phone.started();
});
after(async () => {
    await phone?.close();
    await server?.stop();
});

const progress = async () => Object.fromEntries(JSON.parse((await phone.saved()).quarnfell ?? '[]').map(({ k, v }) => [k, v]));
const MISSION = '3.0', GOLD = '4.1.0';

test('the page covers the game until there is something to see', async () =>
    assert.notDeepEqual((await phone.page.evaluate(() => firstSeen)).slice(0, 3), [0, 0, 0]));

test('the first battle is won by touch, and a reload finds what it brought', async () => {
    for (let end = Date.now() + 300_000; !(GOLD in await progress());) {
        assert.ok(Date.now() < end, 'the battle does not end');
        await phone.tap(0.61, 0.4);  // "Let's go!", until it has been pressed
        await phone.page.waitForTimeout(400);
        await phone.tap(0.5, 0.9);  // the Guard's card
        await phone.page.waitForTimeout(600);
    }
    const won = await progress();
    assert.equal(won[MISSION], '2');
    assert.equal(await phone.page.evaluate(() => waits), 0, 'frames wait for the graphics chip');
    await phone.reload();
    await phone.page.evaluate(() => quarnfell.leave());  // which writes what the game has read
    const found = await progress();
    assert.deepEqual([found[MISSION], found[GOLD]], [won[MISSION], won[GOLD]]);
    await phone.page.evaluate(() => quarnfell.enter());
});

// The clocks of the safes are saved with every pause, by the second.
const aSecond = () => phone.page.waitForTimeout(1500);

test('leaving saves and silences at once', async () => {
    await aSecond();
    const before = await phone.saved();
    const sound = await phone.page.evaluate(async () => {
        quarnfell.leave();
        await new Promise(done => setTimeout(done, 100));
        return Module.SDL2.audioContext.state;
    });
    assert.equal(sound, 'suspended');
    assert.notDeepEqual(await phone.saved(), before);
    await phone.page.evaluate(() => quarnfell.enter());
});

test('the first touch after coming back opens the sound anew', async () => {
    await phone.page.evaluate(() => { window.before = Module.SDL2.audioContext; });
    await phone.tap(0.5, 0.1);
    await phone.page.waitForFunction(() => before.state === 'closed' && Module.SDL2.audioContext.currentTime > 0.1);
});

test('a storage that the phone has closed meanwhile is opened again, without a word', async () => {
    await aSecond();
    const before = await phone.saved();
    await phone.page.evaluate(() => {
        const { transaction } = IDBDatabase.prototype;
        IDBDatabase.prototype.transaction = function (...what) {
            IDBDatabase.prototype.transaction = transaction;
            this.close();
            return transaction.apply(this, what);
        };
        quarnfell.leave();
        quarnfell.enter();
    });
    await aSecond();
    assert.notDeepEqual(await phone.saved(), before);
    assert.equal(await phone.page.locator('#notice').textContent(), '');
});

test('a full storage is said, and tried again', async () => {
    const notice = phone.page.locator('#notice');
    await aSecond();
    await phone.page.evaluate(() => {
        const { put } = IDBObjectStore.prototype;
        IDBObjectStore.prototype.put = () => { throw new DOMException('full', 'QuotaExceededError'); };
        setTimeout(() => { IDBObjectStore.prototype.put = put; }, 3000);
        quarnfell.leave();
        quarnfell.enter();
    });
    await notice.waitFor({ state: 'visible' });
    assert.match(await notice.textContent(), /can’t be saved/);
    await notice.waitFor({ state: 'hidden' });
});

test('the settings show the licences, and the game goes on after them', async () => {
    await phone.page.evaluate(() => Module.showLicences());
    await phone.page.getByText('The FreeType Project LICENSE').waitFor();
    assert.equal(await phone.page.evaluate(() => quarnfell.back()), true);
    await phone.page.waitForFunction(() => Module.SDL2.audioContext.state === 'running');
});

test('the game lies beside a notch', async () => {
    const screen = await phone.context.newCDPSession(phone.page);
    await screen.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: 40 } });
    assert.equal((await phone.page.locator('#canvas').boundingBox()).x, 40);
});

test('without a network the game starts from what the phone has kept', async () => {
    await phone.page.evaluate(() => navigator.serviceWorker.ready);
    await server.stop();
    await phone.reload();
    assert.equal((await progress())[MISSION], '2');
    assert.equal(await phone.page.evaluate(async () => (await fetch('game.wasm')).status), 504);  // as older pages ask for it
});

test('a second window takes the game over', async () => {
    const second = await phone.context.newPage();
    await second.goto(server.address, { waitUntil: 'commit' });
    await phone.page.getByText('The game goes on in another window.').waitFor();
    await second.close();
});

test('nothing went wrong unseen', () => assert.deepEqual(phone.errors, []));
