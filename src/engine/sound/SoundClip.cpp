#include "engine/sound/SoundClip.h"

#include <SDL_mixer.h>

#include "engine/base/Log.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "engine/jobs/Jobs.h"
#include "engine/sound/AudioSource.h"

namespace engine {
namespace {

std::map<std::string, std::weak_ptr<SoundClip>>& LoadedClips() {
    static auto* loaded = new std::map<std::string, std::weak_ptr<SoundClip>>;
    return *loaded;
}

int BytesPerSecond() {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    return rate * channels * SDL_AUDIO_BITSIZE(format) / 8;
}

// The samples read faster or slower, which shifts their pitch.
Mix_Chunk* Resample(const Mix_Chunk& chunk, float pitch) {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &channels);
    SDL_AudioStream* stream =
        SDL_NewAudioStream(format, Uint8(channels), int(float(rate) * pitch), format, Uint8(channels), rate);
    SDL_AudioStreamPut(stream, chunk.abuf, int(chunk.alen));
    SDL_AudioStreamFlush(stream);
    int length = SDL_AudioStreamAvailable(stream);
    auto* samples = static_cast<Uint8*>(SDL_malloc(size_t(length)));
    SDL_AudioStreamGet(stream, samples, length);
    SDL_FreeAudioStream(stream);
    Mix_Chunk* pitched = Mix_QuickLoad_RAW(samples, Uint32(length));
    if (pitched) pitched->allocated = 1;  // it owns the samples
    return pitched;
}

}  // namespace

SoundRef SoundClip::Load(const std::string& path) {
    auto& known = LoadedClips()[path];
    SoundRef clip = known.lock();
    if (!clip) known = clip = std::make_shared<SoundClip>(path);
    return clip;
}

SoundClip::SoundClip(std::string path) : mPath(std::move(path)) {
    auto file = Resources::Find(mPath, {".ogg", ".wav"});
    if (!file) {
        Log::Error("There is no sound " + mPath);
        return;
    }
    mFile = file->string();
    Sound::Open();
    if (Sound::IsAudible()) BeginDecoding();
}

void SoundClip::BeginDecoding() {
    mDecoding = Jobs::InBackground([file = std::exchange(mFile, {}), dropped = mDropped]() -> Decoded {
        if (*dropped) return {};
        Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
        return {chunk, chunk ? "" : Mix_GetError()};  // which each thread has of its own
    });
}

SoundClip::~SoundClip() {
    *mDropped = true;
    if (mDecoding.valid()) mChunk = Jobs::Get(mDecoding).chunk;
    for (auto& [percent, chunk] : mPitched) Mix_FreeChunk(chunk);
    if (mChunk) Mix_FreeChunk(mChunk);
}

bool SoundClip::IsReady() {
    if (!mFile.empty()) BeginDecoding();
    if (mDecoding.valid() && mDecoding.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
        auto [chunk, error] = Jobs::Get(mDecoding);
        mChunk = chunk;
        if (!mChunk) Log::Error("The sound " + mPath + " does not read: " + error);
    }
    return !mDecoding.valid();
}

Mix_Chunk* SoundClip::Chunk(float pitch) {
    int percent = int(std::lround(pitch * 100));
    if (!IsReady() || !mChunk || percent == 100 || percent < 10) return mChunk;
    Mix_Chunk*& pitched = mPitched[percent];
    if (!pitched) pitched = Resample(*mChunk, pitch);
    return pitched;
}

float SoundClip::Seconds() {
    return IsReady() && mChunk ? float(mChunk->alen) / float(std::max(1, BytesPerSecond())) : 0;
}

void JsonValue<SoundRef>::Read(const Json& json, SoundRef& value, const JsonPlace& place) {
    std::string path;
    ReadJson(json, path, place);
    value = path.empty() ? nullptr : SoundClip::Load(path);
}

Json JsonValue<SoundRef>::Write(const SoundRef& value) { return value ? value->Path() : ""; }

}  // namespace engine
