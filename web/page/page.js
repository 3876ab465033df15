// What stands between the game and the phone: storage, sound, keyboard, the back gesture, and coming and going. The
// page is shown by a browser, or by the Android package, whose activity then answers as QuarnfellPhone.

const phone = window.QuarnfellPhone;
const file = name => new URL(name, import.meta.url).href;  // of the same version
const part = id => document.getElementById(id);
const canvas = part('canvas'), line = part('line'), notice = part('notice');

// What was put away by a touch stays away until there is something else to say.
function tell(text) {
    if (text === notice.textContent) return;
    notice.textContent = text;
    notice.hidden = !text;
}
notice.onclick = () => { notice.hidden = true; };

// For good, since the game has ended or can't begin, or until the player has read it.
function showMessage(text, button, act) {
    part('message').hidden = false;
    part('message').querySelector('p').textContent = text;
    const pressed = part('message').querySelector('button');
    pressed.hidden = !button;
    pressed.textContent = button;
    pressed.onclick = act;
}

// Whatever comes back later: the game has failed.
function stop() {
    isOver = true;
    Module.SDL2?.audioContext?.suspend();
    if (part('message').hidden) showMessage('Oh dear, the game has stopped. Your progress is kept.', 'Start again', () => location.reload());
}

// At first the game refuses a setting that it does not know, later it has failed.
function fail() {
    if (part('loading').hidden) stop();
    if (part('message').hidden) showMessage('This link does not lead into the game.', 'Play', () => {
        history.replaceState(history.state, '', location.pathname);
        startAnew();  // it may be a damaged file as well
    });
}

// The game plays in the browser's frames, and none follows one that fails. Errors elsewhere may be those of scripts that a
// browser or an extension adds to the page.
const nextFrame = window.requestAnimationFrame;
window.requestAnimationFrame = frame => nextFrame(time => {
    try {
        frame(time);
    } catch (error) {
        fail();
        throw error;
    }
});

// ---- loading

const steps = { files: 0, code: 0, save: 0 };
function loaded(step, share) {
    steps[step] = share;
    part('done').style.width = `${4 + steps.files * 56 + steps.code * 30 + steps.save * 10}%`;
}

const Module = window.Module = {
    canvas,
    locateFile: file,
    arguments: ['--data', '/save'],
    preRun: [() => { ENV.DISPLAY = 'page'; }, readSave],
    print: text => console.log(text),
    printErr: text => console.error(text),
    setStatus(text) {
        const [, done, all] = /\((\d+)\/(\d+)\)/.exec(text) ?? [];
        if (all) loaded('files', done / all);
    },
    onRuntimeInitialized() {
        // The game would begin with a part of its files, too, and show nothing.
        if (!FS.stat('/last').size) throw new Error('files.data has come only in part');
        if (isOver) shouldRunNow = false;  // lost to another window when no dependency could hold it any more
        loaded('code', 1);
    },
    // The game's first scene is drawn.
    seen() {
        part('loading').hidden = true;
        if (upright.matches) quarnfell.leave();
        install();
    },
    onAbort: () => Module.calledRun && stop(),
    postRun: () => EXITSTATUS && fail(),
};

// As the game's own script would, but the bar moves with what comes, of which only the end tells how much it is.
function fetchCode(imports, begin) {
    let bytes = 0;
    const counting = new TransformStream({ transform(part, out) {
        bytes += part.length;
        loaded('code', bytes / (bytes + 4e6));
        out.enqueue(part);
    } });
    fetch(file('game.wasm'))
        .then(answer => new Response(answer.body.pipeThrough(counting), { headers: { 'Content-Type': 'application/wasm' } }))
        .then(code => WebAssembly.instantiateStreaming(code, imports)).then(({ instance }) => begin(instance));
    return {};
}
// Counting takes time, which is lost where the code lies on the phone.
if (!phone && !navigator.serviceWorker?.controller) Module.instantiateWasm = fetchCode;

function start() {
    // Networks add parameters of their own to a link, which the game would refuse.
    const asked = new URLSearchParams(location.search);
    for (const name of ['scene', 'seed', 'language']) if (asked.has(name)) Module.arguments.push('--' + name, asked.get(name));
    for (const source of ['files.js', 'game.js']) {
        const script = document.createElement('script');
        script.async = false;
        script.src = file(source);
        document.body.append(script);
    }
}

// The window library asks this in each frame in which something fades, and the browser then waits for the graphics chip.
WebGLRenderingContext.prototype.checkFramebufferStatus = function () { return this.FRAMEBUFFER_COMPLETE; };

// ---- progress: after each frame in which the game has saved, its files go into the browser's storage together

// On a full disk a browser closes that storage and may remove it, so the save lies in localStorage as well. Without one
// free byte Chromium empties both, at the latest when it starts, but no cookie: the game's own copy goes into one, packed,
// while it is small enough. Each may miss the last savings: their count, which lies with it, tells which is the newest.
const SAVE = '/save/preferences.sqlite', COPY = '/save/preferences.copy', COUNT = '/save/count';
const second = 'quarnfell.save', third = 'quarnfell-save' + location.port;  // a cookie is for all ports
const owner = 'quarnfell.window';
let me = String(Math.random());  // null when there is no room for it
let storage = null, hasPlayed = false, canKeep = false, isOver = false, isBehind = false, savings = 0, countedAt = 0, retry = 0;
const kept = new Map();  // each file there, and when it was written

function finished(request) {
    return new Promise((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
    });
}

// Some browsers' storage now and then never answers.
function answered(request) {
    return Promise.race([request, new Promise((_, reject) => setTimeout(reject, 10_000, new Error('no answer')))]);
}

async function openStorage() {
    const opening = indexedDB.open('quarnfell', 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore('files');
    return finished(opening);
}

const bytesOf = text => Uint8Array.from(text, letter => letter.charCodeAt(0));

async function readStorage() {
    const opened = await openStorage(), store = opened.transaction('files').objectStore('files');
    const [paths, contents] = await Promise.all([finished(store.getAllKeys()), finished(store.getAll())]);
    return [opened, new Map(paths.map((path, i) => [path, contents[i]]))];
}

async function readFiles() {
    let files = new Map();
    const refusal = await answered(readStorage()).then(read => { [storage, files] = read; }, error => error);
    savings = Number(new TextDecoder().decode(files.get(COUNT)));
    files.delete(COUNT);
    const [, count, save] = /^(\d+) (.*)$/s.exec(localStorage.getItem(second)) ?? [0, 0];
    const cookie = name => document.cookie.match(`${name}=(\\d+)\\.([^;]*)`);
    // Who has nothing else may have one from the time when all ports had the same.
    const [, last, packed] = cookie(third) ?? (files.size || count ? null : cookie('quarnfell-save')) ?? [0, 0];
    hasPlayed = count || last;
    const copy = packed && last > Math.max(count, savings) && await unpacked(packed).catch(error => console.warn('third save: ' + error));
    if (copy) {
        files.clear();
        files.set(COPY, copy);
    } else if (count > savings && (storage || Number(count) >= last)) {
        files.set(SAVE, bytesOf(save));
    } else {
        if (refusal) throw refusal;
        return files;
    }
    isBehind = true;
    savings = Math.max(count, last);
    return files;
}

const unpacked = async text => turned(bytesOf(atob(text)), new DecompressionStream('deflate-raw'));
const turned = async (bytes, way) => new Uint8Array(await new Response(new Blob([bytes]).stream().pipeThrough(way)).arrayBuffer());

// Only a window that has claimed the game can lose it.
function claim() {
    // Of two that claim it at once each hears of the other, but only one stays named there.
    addEventListener('storage', change => { if (change.key === owner && localStorage.getItem(owner) !== me) giveUp(); });
    try {
        localStorage.setItem(owner, me);
    } catch (error) {
        if (error.name !== 'QuotaExceededError') throw error;
        localStorage.removeItem(owner);  // then the last one to save wins
        me = null;
    }
}

// An iPhone's browsers, which alone know that property, forget a page after a week without a visit unless it is on the home
// screen. There the game begins anew, so the player hears it before he has anything to lose.
async function adviseHomeScreen() {
    await new Promise(play => showMessage('This browser forgets your progress after a week without a visit. ' +
        'To keep it, tap Share, then “Add to Home Screen”, and play from there.', 'Play here', play));
    part('message').hidden = true;
}

async function readSave() {
    addRunDependency('save');
    FS.mkdir('/save');
    // What the game puts on disk for good is kept once the frame is over, when its files fit together.
    MEMFS.ops_table.file.stream.fsync = () => { if (canKeep) queueMicrotask(keep); return 0; };
    try {
        // From here on an older window of the game, which would write what it knows over this one's progress, is over.
        claim();
        const files = await readFiles();
        if (isOver) return;  // another window has taken over meanwhile
        for (const [path, content] of files) {
            FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
            FS.writeFile(path, content);
            kept.set(path, +FS.stat(path).mtime);
        }
        if (kept.size) navigator.storage?.persist?.();  // some browsers ask the player, who now has something to keep
        else if (navigator.standalone === false) await adviseHomeScreen();
        if (isBehind) kept.clear();  // the storage gets it all with the next saving
        canKeep = true;
    } catch (error) {
        console.error('save: ' + error);
        if (hasPlayed) return showMessage('Your progress can’t be read: is the phone’s storage full?', 'Try again', () => location.reload());
        tell('Your progress can’t be kept: the browser lets this page store nothing.');
    }
    loaded('save', 1);
    removeRunDependency('save');
}

function filesBelow(folder) {
    return FS.readdir(folder).filter(name => name !== '.' && name !== '..').map(name => `${folder}/${name}`)
        .flatMap(path => FS.isDir(FS.stat(path).mode) ? filesBelow(path) : [path]);
}

// The storage may have been closed, and be empty.
async function keepAnew() {
    storage?.close();
    storage = await answered(openStorage()).catch(() => storage);
    retry = 0;
    keep(true);
}

function keep(isAnew) {
    if (isOver) return;
    if ((localStorage.getItem(owner) ?? me) !== me) return giveUp();
    const found = new Map(filesBelow('/save').map(path => [path, +FS.stat(path).mtime]));
    const changed = [...found].filter(([path, time]) => kept.get(path) !== time), gone = [...kept.keys()].filter(path => !found.has(path));
    if (!changed.length && !gone.length) return;
    const failed = error => {
        console.error('save: ' + error);
        kept.clear();
        // An iPhone closes the storage of a page in the background. Only what a new one refuses as well is worth a word.
        if (isAnew && !document.hidden) tell('Your progress can’t be saved right now: is the phone’s storage full?');
        retry ||= setTimeout(keepAnew, isAnew ? 5000 : 0);
    };
    keepSecond();
    try {
        const writing = storage.transaction('files', 'readwrite', { durability: 'strict' }), files = writing.objectStore('files');
        if (!kept.size) files.clear();
        for (const [path, time] of changed) {
            files.put(FS.readFile(path), path);
            kept.set(path, time);
        }
        for (const path of gone) {
            files.delete(path);
            kept.delete(path);
        }
        files.put(new TextEncoder().encode(savings), COUNT);
        writing.oncomplete = () => tell('');
        writing.onabort = () => failed(writing.error);
        writing.commit();  // now, since the next moment may not come
    } catch (error) {
        failed(error);
    }
}

// As text, a letter for each byte. Where there is no room for it, the one before stays.
function keepSecond() {
    try {
        const writtenAt = +FS.stat(SAVE).mtime;
        if (writtenAt === countedAt) return;
        countedAt = writtenAt;
        keepThird(++savings).catch(error => console.warn('third save: ' + error));
        localStorage.setItem(second, `${savings} ${new TextDecoder('x-user-defined').decode(FS.readFile(SAVE))}`);
    } catch (error) {
        console.warn('second save: ' + error);
    }
}

// Of one that is too long for a cookie only the count.
async function keepThird(count) {
    const packed = btoa(String.fromCharCode(...await turned(FS.readFile(COPY), new CompressionStream('deflate-raw'))));
    if (count === savings) document.cookie = `${third}=${count}.${packed.length < 4000 ? packed : ''}; max-age=34000000; samesite=strict`;
}

function giveUp() {
    if (isOver) return;
    isOver = true;
    quarnfell.leave();
    if (!Module.calledRun) addRunDependency('another window');  // which never ends: no game begins behind the message
    showMessage('The game goes on in another window.', 'Play here', () => location.reload());
}

// ---- coming and going

let isAway = false, isAwake = false, lock = null, isSoundOld = true, isBlind = false, patience = 0;
const upright = matchMedia('(orientation: portrait) and (pointer: coarse)');  // when #turn covers the game

window.quarnfell = {
    // Saves and silences at once.
    leave() {
        clearTimeout(patience);
        if (isAway || !Module.calledRun) return;
        isAway = isSoundOld = true;
        Module.SDL2?.audioContext?.suspend();
        Module._SetAway(1);
    },
    enter() {
        clearTimeout(patience);
        if (!isAway || isOver || upright.matches || !licences.hidden) return;
        if (isBlind) return void (patience = setTimeout(stop, 5000));
        isAway = false;
        Module._SetAway(0);
        resumeSound();
        Module.keepAwake(isAwake);
    },
    // Whether there was a game to hear it.
    back() {
        if (!licences.hidden) return hideLicences();
        const isHeard = Module.calledRun && !isAway && !isOver;
        if (isHeard) Module._PressBack();
        return isHeard;
    },
};

// A phone may take the graphics from a page in the background. They come back empty, and the game draws all anew. A browser
// that gives them back no more still gives some to a new page.
canvas.addEventListener('webglcontextlost', event => {
    event.preventDefault();  // or they would never come back
    isBlind = true;
    quarnfell.leave();
    if (!document.hidden) quarnfell.enter();
});
canvas.addEventListener('webglcontextrestored', () => {
    isBlind = !Module._RenewGraphics();
    if (!document.hidden) quarnfell.enter();
});

// The game stands still behind them. They come after its frame, which has asked for them.
const licences = part('licences');
Module.showLicences = () => setTimeout(async () => {
    quarnfell.leave();
    licences.hidden = false;
    licences.querySelector('pre').textContent = await (await fetch(file('licences.txt'))).text();
});
function hideLicences() {
    licences.hidden = true;
    quarnfell.enter();
    return true;
}
licences.querySelector('button').onclick = hideLicences;

let turnedAt = 0;  // when the player last came or went
document.addEventListener('visibilitychange', () => {
    turnedAt = performance.now();
    if (document.hidden) quarnfell.leave();
    else quarnfell.enter();
});
upright.addEventListener('change', () => {
    if (upright.matches) quarnfell.leave();
    else if (!document.hidden) quarnfell.enter();
});
addEventListener('pagehide', quarnfell.leave);
// The window library would take this for the player's wish to end the game.
addEventListener('beforeunload', event => event.stopImmediatePropagation(), true);

Module.ended = () => {
    if (canKeep) keep();
    isOver = true;
    Module.SDL2?.audioContext?.suspend();
    if (phone?.close) return phone.close();
    showMessage('See you at supper!', 'Play again', () => location.reload());
};

// With a strength from 0 to 1, which only Android's own call knows.
Module.vibrate = (milliseconds, strength) =>
    phone ? phone.vibrate(milliseconds, Math.round(strength * 255)) : navigator.vibrate?.(milliseconds);

Module.keepAwake = async awake => {
    isAwake = awake;
    if (phone) return phone.keepAwake(awake);
    lock?.release();
    lock = null;
    if (awake) lock = await navigator.wakeLock?.request('screen').catch(() => null);
};

// ---- touches: they allow sound, the full screen, and places in the history for the back gesture

const isApp = phone || matchMedia('(display-mode: fullscreen), (display-mode: standalone)').matches;
let placesInHistory = history.state ?? 0;

// Several, as going back passes over those that were not taken at a touch.
function takePlacesInHistory() {
    if (phone) return;
    while (placesInHistory < 5) history.pushState(++placesInHistory, '');
}

function resumeSound() {
    Module.SDL2?.audioContext?.resume().catch(() => {});  // closed meanwhile, by a touch
}

// What was opened before the player came, or came back, can stay silent on an iPhone for good, although it says that it runs.
function renewSound() {
    const { audio, audioContext: old } = Module.SDL2, { bufferSize, onaudioprocess } = audio.scriptProcessorNode;
    const sound = Module.SDL2.audioContext = new AudioContext({ sampleRate: old.sampleRate });  // which the game's mix has
    audio.scriptProcessorNode.disconnect();
    audio.scriptProcessorNode = sound.createScriptProcessor(bufferSize, 0, 2);
    audio.scriptProcessorNode.onaudioprocess = onaudioprocess;
    audio.scriptProcessorNode.connect(sound.destination);
    old.close();
    isSoundOld = false;
    resumeSound();
}

function wakeSound() {
    const sound = Module.SDL2?.audioContext;
    if (isAway || isOver || !sound) return;
    if (isSoundOld && navigator.userActivation?.isActive !== false) renewSound();
    else if (sound.state !== 'running') resumeSound();  // an iPhone's is 'interrupted' after a call
}
// Browsers differ in which of them allows sound.
for (const kind of ['pointerup', 'touchend', 'keydown']) addEventListener(kind, wakeSound, true);

function touched(event) {
    if (isAway) return;
    takePlacesInHistory();
    if (event.pointerType === 'touch' && !isApp && !document.fullscreenElement)
        document.documentElement.requestFullscreen?.({ navigationUI: 'hide' })
            .then(() => screen.orientation.lock('landscape')).catch(() => {});
    if (isWriting) line.focus();  // also when it has been before: an iPhone opens its keyboard only at a touch
}
addEventListener('pointerup', touched, true);

addEventListener('popstate', event => {
    if (isOver) return history.back();
    placesInHistory = event.state ?? 0;
    quarnfell.back();
    if (!placesInHistory) takePlacesInHistory();  // Firefox goes back over all that one touch took
});
// In full screen the browser takes the back gesture to end that, which it also does by itself when the player goes.
document.addEventListener('fullscreenchange', () => {
    if (!document.fullscreenElement && performance.now() - turnedAt > 1000) quarnfell.back();
});
addEventListener('contextmenu', event => event.preventDefault());

// ---- the phone's keyboard, which writes into elements of the page only

const padding = '.'.repeat(24);  // so that there is always something to take back
let isWriting = false, written = padding;

Module.showKeyboard = shown => {
    if (shown) canvas.style.height = `${canvas.offsetHeight}px`;
    isWriting = shown;
    line.value = written = padding;
    if (shown) line.focus();
    else line.blur();
    showField();
};

// A browser shows what it holds for pasting only to the player, who pastes it into this question.
Module.paste = () => {
    if (phone) return phone.clipboard() ?? '';
    const text = prompt('Paste your text here:') ?? '';
    turnedAt = performance.now();  // the question has ended the full screen
    return text;
};
// The line takes by itself what a keyboard pastes.
addEventListener('keydown', event => {
    if (event.key === 'v' && (event.ctrlKey || event.metaKey) && event.target !== line) event.stopImmediatePropagation();
}, true);

line.addEventListener('input', () => {
    const before = [...written], now = [...line.value];
    let same = 0;
    while (same < before.length && before[same] === now[same]) ++same;
    Module.ccall('Write', null, ['number', 'string'], [before.length - same, now.slice(same).join('')]);
    written = line.value;
    if (now.length < padding.length / 2) line.value = written = padding;
});
for (const kind of ['keydown', 'keypress', 'keyup'])
    line.addEventListener(kind, event => {
        if (!/^(Enter|Escape|Tab|Home|End|Arrow.*)$/.test(event.key)) event.stopPropagation();
    });

// The keyboard covers half of a phone's screen: the field, which the game may have entered without a touch, moves to the
// middle of the rest. In the Android package the window shrinks, of which the game's picture hears nothing.
function showField() {
    const seen = visualViewport.height, hasKeyboard = seen < canvas.offsetHeight * 0.8;
    const wasCovered = canvas.style.transform, isCovered = isWriting && hasKeyboard;
    const fieldAt = () => canvas.offsetTop + Module._FieldHeight() * canvas.offsetHeight;
    canvas.style.transform = isCovered ? `translateY(${Math.min(0, seen / 2 - fieldAt())}px)` : '';
    if (!isWriting && !hasKeyboard) canvas.style.height = '';
    if (isWriting && wasCovered && !isCovered) line.blur();  // put away by the player; the next touch brings it back
}
window.visualViewport?.addEventListener('resize', showField);

// ---- from the home screen the game starts without a network; a newer one is taken at the start after it has come

function install() {
    if (!phone) navigator.serviceWorker?.register('worker.js').catch(error => console.warn('not installed: ' + error));
}
start();
