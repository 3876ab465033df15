// What a phone and a network do to the page.
import assert from 'node:assert/strict';
import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, afterEach, before, test } from 'node:test';
import { Disk, Phone, serve } from './phone.mjs';

let server, phone, disk;
before(async () => { server = await serve(); });
afterEach(async () => {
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
    for (const isSecondLost of [false, true]) {  // which a full disk does
        await phone.page.goto(blank);
        await phone.page.evaluate(isSecondLost => {
            if (isSecondLost) localStorage.clear();
            return new Promise(done => { indexedDB.deleteDatabase('quarnfell').onsuccess = done; });
        }, isSecondLost);
        await phone.page.goto(server.address);
        await phone.started();
        await save();
        assert.equal(await player(), first);
    }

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
    await phone.page.getByText('Try again').tap();
    await phone.started();
    assert.equal(await player(), first);
});

test('a newer version doesn’t wait until the older one’s windows are closed, and starts beside them', async () => {
    phone = await Phone.open(server.address);
    await phone.started();
    await installed();
    await phone.reload();  // into that version's hands
    server.trouble.version = 'newer-';
    await phone.page.evaluate(async () => { await (await navigator.serviceWorker.getRegistration()).update(); });
    const isTaken = () => phone.page.evaluate(async () => (await caches.keys()).every(name => name.startsWith('quarnfell-newer-')));
    for (let tries = 0; !await isTaken(); ++tries) {
        assert.ok(tries < 50);
        await phone.page.waitForTimeout(200);
    }
    const second = await phone.context.newPage();
    await second.goto(server.address, { waitUntil: 'commit' });
    await second.waitForSelector('#loading', { state: 'hidden' });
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
    for (const trouble of [{ missing: 'page.css' }, { missing: '', isOlder: true }, { isOlder: false }]) {
        Object.assign(server.trouble, trouble);
        await phone.page.evaluate(async () => (await navigator.serviceWorker.getRegistration())?.unregister());
        await phone.reload();
        assert.equal(await install(), trouble.missing || trouble.isOlder ? 'redundant' : 'activated', JSON.stringify(trouble));
    }
});

test('whoever came while it was uploaded gets into the game afterwards', async () => {
    server.trouble.missing = 'game.js';
    phone = await Phone.open(server.address);
    await phone.page.getByText('The game did not come through.').waitFor();
    server.trouble.missing = '';
    await phone.page.getByText('Try again').tap();
    await phone.started();
});

test('a download that breaks off is said, and tried again', async () => {
    for (const file of ['files.data', 'game.wasm']) {
        server.trouble.breaksOff = file;
        phone = await Phone.open(server.address);
        await phone.page.getByText('The game did not come through.').waitFor();
        server.trouble.breaksOff = '';
        await phone.page.getByText('Try again').tap();
        await phone.started();
        await phone.close();
    }
});

test('a link that asks for what the game lacks says so, and leads into the game', async () => {
    phone = await Phone.open(server.address + '?language=martian');
    await phone.page.getByText('This link does not lead into the game.').waitFor();
    await phone.page.getByText('Play', { exact: true }).tap();
    await phone.started();
});
