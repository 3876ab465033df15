#pragma once
#include <atomic>
#include <future>
#include <map>
#include <memory>
#include <string>

#include "engine/data/JsonFwd.h"

struct Mix_Chunk;

namespace engine {

class SoundClip;
using SoundRef = std::shared_ptr<SoundClip>;

// A sound by its path below assets/, without ending ("sound/effects/03_click_a"). It is decoded in the
// background from the first mention on, or, where nothing is heard, from the first question about it. A
// missing one is silent and logged once.
class SoundClip {
public:
    static SoundRef Load(const std::string& path);

    explicit SoundClip(std::string path);
    ~SoundClip();
    const std::string& Path() const { return mPath; }
    bool IsReady();
    float Seconds();  // 0 until it is ready
    // At another pitch it is shorter or longer by the same factor.
    Mix_Chunk* Chunk(float pitch = 1);

private:
    struct Decoded {
        Mix_Chunk* chunk = nullptr;
        std::string error;
    };
    void BeginDecoding();

    std::string mPath;
    std::string mFile;  // until its decoding begins
    std::future<Decoded> mDecoding;
    std::shared_ptr<std::atomic<bool>> mDropped =
        std::make_shared<std::atomic<bool>>(false);  // before its turn came
    Mix_Chunk* mChunk = nullptr;
    std::map<int, Mix_Chunk*> mPitched;  // by percent
};

template <>
struct JsonValue<SoundRef> {
    static void Read(const Json& json, SoundRef& value, const JsonPlace& place);
    static Json Write(const SoundRef& value);
};

}  // namespace engine
