// A phone for the tests: Chromium without a window, with a phone's screen and touch, and a server for the page.
import { execFileSync, spawnSync } from 'node:child_process';
import { createReadStream, existsSync, mkdtempSync, readFileSync, readdirSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { extname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';

const PAGE = process.env.PAGE ?? fileURLToPath(new URL("../../build-phone/page", import.meta.url));
const VERSION = readdirSync(PAGE).find(name => !extname(name));
const TYPES = { '.html': 'text/html', '.js': 'text/javascript', '.wasm': 'application/wasm', '.png': 'image/png' };

export async function serve() {
    // A file that never comes whole, one that is missing, one that is not answered, one of which only a part is there; the
    // version that is there, and the one that index.html still names; what the worker's script has in place of some words.
    const trouble = { breaksOff: null, missing: null, silent: null, part: null, version: VERSION, index: null, worker: ['', ''] };
    const server = createServer((request, answer) => {
        const [, folder, name] = /^\/(?:(\w+)\/)?([\w.-]*)/.exec(request.url), file = join(PAGE, folder ? VERSION : '', name || 'index.html');
        if (name === trouble.silent) return;
        // For a while some servers let a browser believe that there is no such file.
        if (!existsSync(file) || name === trouble.missing || folder && ![trouble.version, trouble.index].includes(folder))
            return answer.writeHead(404, { 'Cache-Control': 'max-age=600' }).end();
        if (name === trouble.part) return answer.writeHead(200, { ETag: '"same"' }).end(readFileSync(file).subarray(0, 3000));
        // Some servers call a file unchanged that has become whole since, and some lead from index.html to its folder.
        if (request.headers['if-none-match']) return answer.writeHead(304).end();
        if (name === 'index.html') return answer.writeHead(302, { Location: '/' }).end();
        answer.writeHead(200, { 'Content-Type': TYPES[extname(file)] ?? 'application/octet-stream' });
        if (name === trouble.breaksOff) return createReadStream(file, { end: 1e5 }).on('end', () => answer.destroy()).pipe(answer, { end: false });
        if (folder) return createReadStream(file).pipe(answer);
        const version = file.endsWith('.html') && trouble.index || trouble.version;
        answer.end(readFileSync(file, 'utf8').replaceAll(VERSION, version).replace(...name === 'worker.js' ? trouble.worker : ['', '']));
    });
    await new Promise(ready => server.listen(0, '127.0.0.1', ready));
    return {
        trouble,
        address: `http://localhost:${server.address().port}/`,
        stop: () => new Promise(done => { server.close(done); server.closeAllConnections(); }),
    };
}

// A disk of its own for the browser, small enough to be filled.
export class Disk {
    // Only root may mount one, and not in every container.
    static get isAllowed() {
        try {
            new Disk().close();
            return true;
        } catch {
            return false;
        }
    }
    folder = mkdtempSync(join(tmpdir(), 'disk-'));
    constructor() { execFileSync('mount', ['-t', 'tmpfs', '-o', 'size=100m', 'tmpfs', this.folder]); }
    // And keeps it full, as other apps do, whatever the browser makes room of.
    fill() {
        const more = () => spawnSync('dd', ['if=/dev/zero', `of=${this.folder}/filler`, 'bs=4k', 'oflag=append', 'conv=notrunc']);
        more();
        this.filling = setInterval(more, 300);
    }
    free() {
        clearInterval(this.filling);
        rmSync(`${this.folder}/filler`);
    }
    close() {
        clearInterval(this.filling);
        execFileSync('umount', [this.folder]);
        rmSync(this.folder, { recursive: true });
    }
}

export class Phone {
    static async open(address, beforePage = () => {}, folder = mkdtempSync(join(tmpdir(), 'phone-'))) {
        const phone = new Phone();
        phone.folder = folder;
        phone.errors = [];
        phone.context = await chromium.launchPersistentContext(phone.folder, {
            executablePath: execFileSync('which', ['chromium'], { encoding: 'utf8' }).trim(),
            viewport: { width: 915, height: 412 }, deviceScaleFactor: 1, isMobile: true, hasTouch: true,
            args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist', '--no-first-run',
                '--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
        });
        phone.page = phone.context.pages()[0];
        phone.page.on('pageerror', error => phone.errors.push(String(error.stack ?? error)));
        phone.page.on('console', line => { if (process.env.SHOW) console.log(line.type(), line.text()); });
        await phone.page.addInitScript(beforePage);
        await phone.page.goto(address, { waitUntil: 'commit' });
        return phone;
    }

    async close() {
        await this.context.close();
        rmSync(this.folder, { recursive: true, force: true });
    }

    async reload() {
        await this.page.reload({ waitUntil: 'commit' });
        await this.started();
    }

    // Until the game has drawn.
    async started() { await this.page.waitForSelector('#loading', { state: 'hidden', timeout: 120_000 }); }

    // By shares of the screen.
    async tap(x, y) { await this.page.touchscreen.tap(x * 915, y * 412); }

    // Puts a file where the game looks for its own when it starts.
    keep(path, bytes) {
        return this.page.evaluate(async ([path, bytes]) => {
            const opening = indexedDB.open('quarnfell', 1);
            opening.onupgradeneeded = () => opening.result.createObjectStore('files');
            await new Promise(done => { opening.onsuccess = done; });
            const writing = opening.result.transaction('files', 'readwrite');
            writing.objectStore('files').put(Uint8Array.from(bytes), path);
            await new Promise(done => { writing.oncomplete = done; });
            opening.result.close();
        }, [path, [...bytes]]);
    }

    // What the game has saved, by key, as the browser's storage has it.
    saved() {
        return this.page.evaluate(async () => {
            const wait = request => new Promise((done, fail) => { request.onsuccess = () => done(request.result); request.onerror = fail; });
            const storage = await wait(indexedDB.open('quarnfell', 1));
            const bytes = await wait(storage.transaction('files').objectStore('files').get('/save/preferences.copy'));
            storage.close();
            const text = new TextDecoder('latin1').decode(bytes), values = {};
            for (let at = text.indexOf('\n') + 1; at < text.length;) {
                const [head, key, value] = /^(\d+) (\d+):/.exec(text.slice(at, at + 30));
                const begin = at + head.length, middle = begin + +key, end = middle + +value;
                values[text.slice(begin, middle)] = text.slice(middle, end);
                at = end + 1;
            }
            return values;
        });
    }
}
