// The package as a phone will find it, and the bytecode of its activity, run on stand-ins for Android.
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { after, before, test } from 'node:test';

const APK = 'build-phone/quarnfell.apk', folder = mkdtempSync(join(tmpdir(), 'package-'));
const run = (command, ...values) => execFileSync(command, values, { encoding: 'utf8', stdio: 'pipe' });
const make = environment => execFileSync('./phone', ['--package'],
    { encoding: 'utf8', stdio: 'pipe', env: { ...process.env, SIGNING_KEY: '', XDG_CONFIG_HOME: folder, ...environment } });
const signer = () => /certificate SHA-256 digest: (\w+)/.exec(run('apksigner', 'verify', '--print-certs', APK))[1];

before(() => make());
after(() => rmSync(folder, { recursive: true }));

test('it says what the game is and what it may do', () => {
    const [, version] = /VERSION ([\d.]+)/.exec(readFileSync('CMakeLists.txt', 'utf8').match(/project\(.*/)[0]);
    const [, code] = /VERSION_CODE (\d+)/.exec(readFileSync('CMakeLists.txt', 'utf8'));
    const said = run('aapt', 'dump', 'badging', APK);
    for (const line of [`package: name='org.quarnfell.game' versionCode='${code}' versionName='${version}'`, "sdkVersion:'24'",
        "targetSdkVersion:'34'", "application: label='Quarnfell' icon='res/mipmap-anydpi-v26/icon.xml'",
        "launchable-activity: name='org.quarnfell.game.MainActivity'"])
        assert.ok(said.includes(line), `${line} is missing in\n${said}`);
    assert.deepEqual(said.match(/(?<=uses-permission: name=').*(?=')/g), ['android.permission.VIBRATE', 'android.permission.INTERNET']);
});

test('Android can read it in place, and the icon has its two layers and one for older phones', () => {
    run('zipalign', '-c', '4', APK);
    const entries = run('unzip', '-v', APK);
    assert.match(entries, /Stored .* resources\.arsc/);
    for (const picture of ['drawable-xxxhdpi-v4/icon_ground', 'drawable-xxxhdpi-v4/icon_figure', 'mipmap-xxxhdpi-v4/icon']) {
        const png = execFileSync('unzip', ['-p', APK, `res/${picture}.png`]);
        assert.equal(png.readUInt32BE(16), picture.startsWith('mipmap') ? 192 : 432, picture);
    }
});

test('one key signs every package, and a key of the owner takes its place', () => {
    const first = signer();
    make();
    assert.equal(signer(), first);
    const password = 'a secret', key = join(folder, 'own.keystore');
    run('keytool', '-genkeypair', '-keystore', key, '-storepass', password, '-alias', 'own', '-keyalg', 'RSA', '-dname', 'CN=Own');
    assert.ok(!make({ SIGNING_KEY: key, SIGNING_KEY_PASSWORD: password }).includes(password));
    assert.notEqual(signer(), first);
});

test('its activity serves the page, answers it, and saves before it pauses', () => {
    const sources = readFileSync('android/test/stand-ins.java', 'utf8').split(/^(?=package )/m).slice(1).map(source => {
        const path = join(folder, ...source.match(/package ([\w.]+)/)[1].split('.'), source.match(/(?:class|interface) (\w+)/)[1] + '.java');
        mkdirSync(dirname(path), { recursive: true });
        writeFileSync(path, source);
        return path;
    });
    run('/usr/bin/python3', '-m', 'enjarify.main', APK, '-o', join(folder, 'activity.jar'));
    run('javac', '-nowarn', '-cp', join(folder, 'activity.jar'), '-d', folder, ...sources);
    const played = run('java', '-Xverify:all', '-cp', `${folder}:${join(folder, 'activity.jar')}`, 'org.quarnfell.game.Play', APK, 'build-phone/page');
    assert.deepEqual(played.split('\n'), readFileSync('android/test/played.txt', 'utf8').split('\n'));

    // Without this mark Android hides a method from the page.
    run('unzip', '-q', '-d', folder, APK, 'classes.dex');
    const marked = run('dexdump', '-a', join(folder, 'classes.dex'));
    assert.equal(marked.match(/VISIBILITY_RUNTIME Landroid\/webkit\/JavascriptInterface;/g).length, 4);
});
