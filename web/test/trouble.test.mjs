// What a phone and a network do to the page.
import assert from 'node:assert/strict';
import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, afterEach, before, test } from 'node:test';
import { Disk, Phone, serve } from './phone.mjs';

let server, phone, disk;
let untroubled;
before(async () => {
    server = await serve();
    untroubled = { ...server.trouble };
});
afterEach(async () => {
    Object.assign(server.trouble, untroubled);
    await phone.close();
    disk?.close();
    disk = null;
});
after(() => server.stop());

// Drawn soon after a new game has begun; as the game itself has it.
async function player() {
    for (;;) {
        const id = await phone.page.evaluate(() => FS.analyzePath('/save/preferences.copy').exists &&
            /device_id(\w{32})/.exec(new TextDecoder('latin1').decode(FS.readFile('/save/preferences.copy')))?.[1]);
        if (id) return id;
        await phone.page.waitForTimeout(200);
    }
}
const save = () => phone.page.evaluate(() => {
    quarnfell.leave();
    quarnfell.enter();
});
const installed = () => phone.page.evaluate(async () => { await navigator.serviceWorker.ready; });

test('a full disk costs no progress', { skip: !Disk.isAllowed && 'no small disk can be mounted here' }, async () => {
    disk = new Disk();
    const folder = join(disk.folder, 'browser'), notice = () => phone.page.getByText('Your progress can’t be saved right now');
    phone = await Phone.open(server.address, undefined, folder);
    await phone.started();
    const first = await player();
    await installed();
    await phone.context.close();  // or cookies would come to the disk only after half a minute
    phone = await Phone.open(server.address, undefined, folder);
    await phone.started();
    const before = await phone.saved();
    disk.fill();
    await phone.page.waitForTimeout(1500);  // the clocks of the safes are saved by the second
    await save();
    await notice().waitFor();
    await notice().tap();
    assert.equal(await notice().isVisible(), false);

    disk.free();
    await phone.page.waitForFunction(() => !notice.textContent);
    assert.notDeepEqual(await phone.saved(), before);

    disk.fill();
    await phone.page.waitForTimeout(1500);
    await save();
    await notice().waitFor();
    for (let starts = 0; starts < 2; ++starts) {
        await phone.context.close();
        phone = await Phone.open(server.address, undefined, folder);
        await phone.started();
        assert.equal(await player(), first);
    }
});

test('what one storage has lost or missed, the other has; one that can’t be opened is no new game', async () => {
    const folder = mkdtempSync(join(tmpdir(), 'phone-')), blank = server.address + 'worker.js';
    phone = await Phone.open(server.address, undefined, folder);
    await phone.started();
    const first = await player();
    await save();
    await phone.page.waitForFunction(() => document.cookie);
    const other = await serve();
    await phone.page.goto(other.address);
    await phone.started();
    assert.notEqual(await player(), first);  // another game, as it has another port
    await save();
    await other.stop();

    const third = `quarnfell-save${new URL(server.address).port}`;
    for (const [isSecondLost, cookie] of [[false, third], [true, third], [true, 'quarnfell-save']]) {  // as a full disk does, and as it was called
        await phone.page.goto(blank);
        await phone.page.evaluate(([isSecondLost, third, cookie]) => {
            if (isSecondLost) localStorage.clear();
            const [, kept] = document.cookie.match(`${third}=([^;]*)`);
            document.cookie = `${third}=; max-age=0`;
            document.cookie = `${cookie}=${kept}`;
            return new Promise(done => { indexedDB.deleteDatabase('quarnfell').onsuccess = done; });
        }, [isSecondLost, third, cookie]);
        await phone.page.goto(server.address);
        await phone.started();
        await save();
        assert.equal(await player(), first);
    }

    await phone.page.goto(blank);
    await phone.page.evaluate(third => { document.cookie = `${third}=9999.damaged`; }, third);
    await phone.page.goto(server.address);
    await phone.started();
    assert.equal(await player(), first);
    await save();

    await phone.context.close();
    const storage = join(folder, 'Default/IndexedDB');
    renameSync(storage, storage + '.kept');
    writeFileSync(storage, '');
    phone = await Phone.open(server.address, undefined, folder);
    await phone.started();
    assert.equal(await player(), first);

    // When the others are known to be older, there is no new game either.
    await phone.page.goto(blank);
    await phone.page.evaluate(() => {
        localStorage.setItem('quarnfell.save', '1 of long ago');
        document.cookie = `quarnfell-save${location.port}=999.; max-age=1000`;  // of a save that was too long for it
    });
    await phone.page.goto(server.address);
    await phone.page.getByText('Your progress can’t be read').waitFor();
    rmSync(storage);
    renameSync(storage + '.kept', storage);
    await phone.page.locator('#message').getByText('Try again').tap();
    await phone.started();
    assert.equal(await player(), first);
});

test('a storage that never answers lets the game begin, with the progress that the others have', async () => {
    phone = await Phone.open(server.address, () => {
        const { open } = indexedDB, wait = setTimeout;
        IDBFactory.prototype.open = function (...values) { return sessionStorage.hears ? open.apply(this, values) : {}; };
        window.setTimeout = (act, time, ...values) => wait(act, time / 10, ...values);
    });
    await phone.started();
    await phone.page.getByText('Your progress can’t be kept').waitFor();
    await phone.page.evaluate(() => { sessionStorage.hears = true; });
    await phone.reload();
    const first = await player();
    await save();
    await phone.page.evaluate(() => { delete sessionStorage.hears; });
    await phone.reload();
    assert.equal(await player(), first);
});

test('a newer version doesn’t wait until the older one’s windows are closed, and stops none that is loading', async () => {
    phone = await Phone.open(server.address);
    await phone.started();
    await installed();
    const second = await phone.context.newPage(), version = () => second.evaluate(() => document.documentElement.dataset.version);
    await second.addInitScript(() => {
        const { fetch } = window, workers = navigator.serviceWorker;
        // The older version's last file is asked for when the newer one has taken over.
        if (sessionStorage.isTaken) return;
        sessionStorage.isTaken = true;
        window.fetch = async (...asked) => {
            window.fetch = fetch;
            const isTaken = new Promise(done => { workers.oncontrollerchange = done; });
            await (await workers.getRegistration()).update();
            await isTaken;
            return fetch(...asked);
        };
    });
    const isThere = () => second.waitForSelector('#loading', { state: 'hidden' });
    const older = server.trouble.version;
    server.trouble.worker = ['10_000', '0'];
    server.trouble.version = 'newer';  // and the older one's folder is gone
    await second.goto(server.address, { waitUntil: 'commit' });
    await isThere();
    assert.equal(await version(), older);
    await second.reload({ waitUntil: 'commit' });
    await isThere();
    assert.equal(await version(), 'newer');
    assert.deepEqual(await second.evaluate(() => caches.keys()), ['quarnfell-newer']);
});

// The files are uploaded one after the other.
test('a version that is not yet whole is not kept', async () => {
    const install = () => phone.page.evaluate(async () => {
        const { installing, active } = await navigator.serviceWorker.register('worker.js'), worker = installing ?? active;
        while (!/activated|redundant/.test(worker.state)) await new Promise(done => setTimeout(done, 100));
        return worker.state;
    });
    phone = await Phone.open(server.address);
    await phone.started();
    for (const [trouble, state] of [[{ missing: 'icon-512.png' }, 'redundant'], [{ missing: null, index: 'older' }, 'redundant'],
        [{ index: null, part: 'index.html' }, 'redundant'], [{ part: null }, 'activated']]) {
        Object.assign(server.trouble, trouble);
        await phone.page.evaluate(async () => (await navigator.serviceWorker.getRegistration())?.unregister());
        await phone.reload();
        assert.equal(await install(), state, JSON.stringify(trouble));
    }
});

test('the page opens at both its addresses, also where the server leads from one to the other', async () => {
    phone = await Phone.open(server.address);
    await phone.started();
    await installed();
    await phone.page.goto(server.address + 'index.html', { waitUntil: 'commit' });
    await phone.started();
});

test('whatever keeps the game from coming, there is a way into it', async () => {
    for (const trouble of [{ missing: 'game.js' }, { breaksOff: 'files.data' }, { breaksOff: 'game.wasm' }, { silent: 'page.js' },
        { part: 'files.data' }]) {
        Object.assign(server.trouble, trouble);
        phone = await Phone.open(server.address);
        const again = phone.page.getByText('Try again');
        await again.waitFor();
        if (trouble.silent) {  // what goes on after all is left alone
            await phone.page.evaluate(() => { document.getElementById('done').style.width = '50%'; });
            await again.waitFor({ state: 'hidden' });
            await again.waitFor();
        }
        Object.assign(server.trouble, untroubled);
        await again.tap();
        await phone.started();
        await phone.close();
    }
});

test('a worker whose files never come out of its storage doesn’t hold the game up', async () => {
    server.trouble.worker = ['caches.match(', '(() => new Promise(() => {}))('];
    phone = await Phone.open(server.address);
    await phone.started();
    await installed();
    server.trouble.worker = ['', ''];
    await phone.reload();
});

test('a link that asks for what the game lacks says so, and leads into the game', async () => {
    phone = await Phone.open(server.address + '?language=martian');
    await phone.page.getByText('This link does not lead into the game.').waitFor();
    await phone.page.getByText('Play', { exact: true }).tap();
    await phone.started();
});

test('who opens the game in the background finds it loaded, and no question about the network', async () => {
    phone = await Phone.open(server.address, () => {
        const { setInterval, requestAnimationFrame } = window, waiting = [];
        window.setInterval = (act, time) => setInterval(act, time / 20);
        window.requestAnimationFrame = frame => document.hidden ? waiting.push(frame) : requestAnimationFrame(frame);
        Object.defineProperty(document, 'hidden', { value: true, configurable: true });
        window.comeBack = () => {
            delete document.hidden;
            waiting.forEach(requestAnimationFrame);
        };
    });
    await phone.page.waitForFunction(() => window.Module?.calledRun, null, { polling: 100 });
    await phone.page.waitForTimeout(2000);
    assert.equal(await phone.page.locator('#stuck').isVisible(), false);
    await phone.page.evaluate(() => comeBack());
    await phone.started();
});

test('a phone that takes the graphics gives them back, or the game says how to go on', async () => {
    phone = await Phone.open(server.address);
    await phone.started();
    const shows = async isSeen => {
        for (let end = Date.now() + 30_000; (await phone.page.screenshot()).length > 50_000 !== isSeen;)  // an empty one has some 2,000
            assert.ok(Date.now() < end, isSeen ? 'nothing is drawn' : 'nothing is lost');
    };
    await phone.page.evaluate(() => {
        window.graphics = canvas.getContext('webgl').getExtension('WEBGL_lose_context');
        graphics.loseContext();
    });
    await shows(false);
    await phone.page.evaluate(() => graphics.restoreContext());
    await shows(true);
    for (const trouble of [() => graphics.loseContext(), () => { WebGLRenderingContext.prototype.drawArrays = null; }]) {
        await phone.page.evaluate(trouble);
        await phone.page.getByText('Start again').tap();
        await phone.started();
    }
});

// A page that has claimed the game, and begins it when `release` is called.
async function openHeld(beforePage) {
    phone = await Phone.open('about:blank', beforePage);
    let release;
    const held = new Promise(done => { release = done; });
    await phone.page.route(/files\.data/, async route => { await held; await route.continue(); });
    await phone.page.goto(server.address, { waitUntil: 'commit' });
    await phone.page.waitForFunction(() => window.FS?.analyzePath('/save').exists);
    await phone.page.evaluate(() => {
        window.hearOfAnother = () => dispatchEvent(new StorageEvent('storage', { key: 'quarnfell.window', newValue: 'another' }));
        window.lose = () => {
            localStorage.setItem('quarnfell.window', 'another');
            hearOfAnother();
        };
    });
    return release;
}
const isLost = () => phone.page.getByText('The game goes on in another window.').isVisible();
const hasBegun = () => phone.page.evaluate(() => FS.analyzePath('/save/preferences.sqlite').exists);

test('of two windows that begin at once the last to claim the game plays, and the other says so and begins none', async () => {
    const release = await openHeld();
    await phone.page.evaluate(() => hearOfAnother());
    assert.equal(await isLost(), false);
    await phone.page.evaluate(() => lose());
    assert.equal(await isLost(), true);
    release();
    await phone.page.waitForFunction(() => FS.analyzePath('/last').exists);
    await phone.page.waitForTimeout(1000);
    assert.equal(await hasBegun(), false);
});

test('a window that has no room to claim the game plays as well', async () => {
    await openHeld(() => {
        const { setItem } = Storage.prototype;
        Storage.prototype.setItem = function (key, value) {
            if (key === 'quarnfell.window' && value !== 'another') throw new DOMException('full', 'QuotaExceededError');
            setItem.call(this, key, value);
        };
    });
    await phone.page.evaluate(() => hearOfAnother());
    assert.equal(await isLost(), false);
    await phone.page.evaluate(() => lose());
    assert.equal(await isLost(), true);
});

test('a window that loses the game in the moment before it begins doesn’t play on behind the message', async () => {
    const release = await openHeld();
    await phone.page.evaluate(() => {
        const { setStatus } = Module;
        Module.setStatus = text => text === 'Running...' ? lose() : setStatus(text);
    });
    release();
    await phone.page.waitForFunction(() => Module.calledRun);
    assert.equal(await isLost(), true);
    assert.equal(await hasBegun(), false);
});

test('an iPhone\'s player hears once that the browser forgets his progress, before he has any', async () => {
    phone = await Phone.open(server.address, () => { navigator.standalone = false; });
    await phone.page.getByText('Play here').tap();
    await phone.started();
    await player();
    await phone.reload();
});
