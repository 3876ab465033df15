#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Fields.h"
#include "engine/sound/SoundClip.h"

namespace Utilities::Components {

// The sounds that screens play by name, which is that of the file, or by place: assets/AudioCollection.json.
class AudioCollection {
public:
    FIELDS(AudioCollection, sfxClips, musicClips)
    std::vector<engine::SoundRef> sfxClips, musicClips;

    static const AudioCollection& Instance();

    // None, and -1 as the place, for what is not there.
    engine::SoundRef GetSFXClip(int index) const { return At(sfxClips, index); }
    engine::SoundRef GetSFXClip(std::string_view name, int* index = nullptr) const {
        return Find(sfxClips, name, index);
    }
    engine::SoundRef GetMusicClip(int index) const { return At(musicClips, index); }
    engine::SoundRef GetMusicClip(std::string_view name, int* index = nullptr) const {
        return Find(musicClips, name, index);
    }

private:
    static engine::SoundRef At(const std::vector<engine::SoundRef>& clips, int index);
    static engine::SoundRef Find(const std::vector<engine::SoundRef>& clips, std::string_view name,
                                 int* index);
};

// The same with a name, a number and a limit for each sound: assets/HybirdAudioCollection.json.
class HybirdAudioCollection {
public:
    struct Clip {
        std::string fileName;
        int id = 0;
        int limitNumber = 0;  // of players that may play it at once; 0 is no limit
        engine::SoundRef clip;
        FIELDS(Clip, fileName, id, limitNumber, clip)
    };
    FIELDS(HybirdAudioCollection, SFXClips, musicClips)
    std::vector<Clip> SFXClips, musicClips;

    static const HybirdAudioCollection& Instance();

    // None, and -1 as the place, for what is not there. Names in any letter case.
    const Clip* GetClip(std::string_view fileName, bool isMusic, int* index = nullptr) const;
    const Clip* GetClipById(int id, bool isMusic, int* index = nullptr) const;
    const Clip* GetClipByIndex(int index, bool isMusic) const;

private:
    template <class Fits>
    const Clip* Find(bool isMusic, int* index, Fits fits) const;
};

}  // namespace Utilities::Components
