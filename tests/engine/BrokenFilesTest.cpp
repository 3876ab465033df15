// Whatever a file holds, its reader says what is wrong and the game goes on. Run these under the sanitizers
// too
// (./test --sanitize); THOROUGH=30 before it tries thirty times as many copies.
#include <gtest/gtest.h>

#include <fstream>
#include <random>
#include <thread>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/sound/SoundClip.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"

using namespace engine;

namespace {

const int kThorough = std::getenv("THOROUGH") ? std::atoi(std::getenv("THOROUGH")) : 1;

const std::filesystem::path kAssets = "assets";

std::string ReadText(const std::filesystem::path& file) { return Resources::ReadFile(file).value_or(""); }
void WriteText(const std::filesystem::path& file, const std::string& text) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << text;
}

// Copies that are cut short or have some bytes changed.
std::vector<std::string> Damaged(const std::string& text, int count = 10 * kThorough) {
    std::vector<std::string> copies{"", " ", text.substr(0, 1), text + text};
    std::minstd_rand random(1);
    for (int i = 0; i < count; ++i) {
        copies.push_back(text.substr(0, text.size() * size_t(i) / size_t(count)));
        std::string changed = text;
        for (int n = 0; n < 1 + i % 8 && !text.empty(); ++n) changed[random() % text.size()] = char(random());
        copies.push_back(changed);
    }
    return copies;
}

void Gather(Json& json, std::vector<Json*>& values) {
    values.push_back(&json);
    if (json.is_structured())
        for (Json& value : json) Gather(value, values);
}

// Copies in which one value has another type or an unheard-of size.
std::vector<std::string> Mistyped(const std::string& text, int count = 30 * kThorough) {
    Json json = ParseJson(text, {"the sample"});
    std::vector<Json*> values;
    Gather(json, values);
    const Json wrong[] = {nullptr,
                          true,
                          -1,
                          1e300,
                          4000000000000000000,
                          0.5,
                          "",
                          "@x",
                          Json::array(),
                          Json::object(),
                          Json{{1, {"a", {}}}},
                          {{"x", 1e38}, {"name", 7}}};
    std::vector<std::string> copies{std::string(100000, '['), "{\"children\":" + std::string(100000, '[')};
    for (int i = 0; i < count; ++i) {
        Json& value = *values[size_t(i) * 7919 % values.size()];
        Json before = std::exchange(value, wrong[size_t(i) % std::size(wrong)]);
        copies.push_back(WriteJsonText(json));
        value = std::move(before);
    }
    return copies;
}

std::vector<std::string> Broken(const std::string& text) {
    auto copies = Damaged(text), more = Mistyped(text);
    copies.insert(copies.end(), more.begin(), more.end());
    return copies;
}

class BrokenFiles : public testing::Test {
protected:
    BrokenFiles() { Screen::Resize({320, 180}); }

    // Puts each copy in the file's place, lets the reader have it, and plays and draws what comes of it.
    template <class Use>
    void Try(const std::string& file, const std::vector<std::string>& copies, Use use) {
        std::string sound = ReadText(folder.path / file);
        for (size_t i = 0; i < copies.size(); ++i) {
            WriteText(folder.path / file, copies[i]);
            Template::Clear();
            Sprite::Clear();
            Resources::Clear();
            World::CreateScene("test");
            Object::Create("camera")->AddComponent<Camera>();
            run.errors.clear();
            try {
                use();
                run.Frames(2);
                run.engine.Draw();
            } catch (const std::exception& error) {
                ADD_FAILURE() << file << ", copy " << i << ": " << error.what();
            }
            EXPECT_TRUE(copies[i].size() > 1 || !run.errors.empty()) << file << ", copy " << i;
            World::Clear();
        }
        WriteText(folder.path / file, sound);
    }
    void Take(const std::string& path) {
        std::filesystem::create_directories((folder.path / path).parent_path());
        std::filesystem::copy(kAssets / path, folder.path / path, std::filesystem::copy_options::recursive);
    }

    TestFolder folder;
    TestRun run{{}, folder.path};
};

}  // namespace

TEST_F(BrokenFiles, TemplatesAndScenes) {
    Take("ui");
    Take("gallery");
    Take("screens");
    Take("scenes/Gallery.json");
    auto show = [](const std::string& path) {
        Object* canvas = Object::Create("canvas");
        canvas->AddComponent<Canvas>();
        if (Object* made = Template::Get(path)) made->Copy(canvas, "copy")->SetActive(true);
    };
    for (std::string path : {"gallery/Settings", "gallery/List"})
        Try(path + ".json", Broken(ReadText(folder.path / (path + ".json"))), [&] { show(path); });
    Try("scenes/Gallery.json", Broken(ReadText(folder.path / "scenes/Gallery.json")), [&] {
        auto load = World::LoadScene("Gallery");
        for (int i = 0; i < 100 && !load->IsDone(); ++i) run.Frames(1);
        EXPECT_TRUE(load->IsDone());
    });

    // Templates that hold each other.
    WriteText(folder.path / "a.json", R"({"name": "a", "children": [{"name": "b", "from": "b"}]})");
    WriteText(folder.path / "b.json", R"({"name": "b", "children": [{"name": "a", "from": "a"}]})");
    run.errors.clear();
    ASSERT_TRUE(Template::Get("a"));
    EXPECT_EQ(run.errors, std::vector<std::string>{"b: b: a: no template \"a\""});
}

TEST_F(BrokenFiles, Figures) {
    Take("characters");
    auto play = [] {
        auto* figure = Object::Create("figure")->AddComponent<SkeletonRenderer>();
        figure->skeleton = SkeletonData::Load("characters/gunner");
        figure->Initialize();
        if (!figure->skeleton) return;
        for (const auto& [name, animation] : figure->skeleton->animations) {
            figure->Player().Set(0, name, true);
            figure->Advance(0.3f);
            figure->Player().BonePlaces();
        }
    };
    for (std::string file : {"gunner.json", "humanoid.rig.json"})
        Try("characters/" + file, Broken(ReadText(folder.path / "characters" / file)), play);
    Try("characters/gunner.svg", Damaged(ReadText(folder.path / "characters/gunner.svg")), play);
}

TEST_F(BrokenFiles, Pictures) {
    Take("screens");
    auto show = [](std::string path) {
        return [path] {
            auto* renderer = Object::Create("picture")->AddComponent<SpriteRenderer>();
            renderer->sprite = Sprite::Load(path);
            renderer->size = {3, 2};
        };
    };
    Try("screens/panel.svg", Damaged(ReadText(folder.path / "screens/panel.svg")), show("screens/panel"));
    Try("screens/sprites.json",
        Mistyped(R"({"panel": {"borders": {"left": 56, "right": 56, "top": 56, "bottom": 56},
        "pivot": [0.34, 0.8], "pieces": {"finger": [20, 0, 48, 64]}}})"),
        show("screens/panel#finger"));

    const std::string drawing = ReadText(folder.path / "screens/panel.svg");
    WriteText(folder.path / "half.svg", drawing.substr(0, drawing.size() / 2));
    run.errors.clear();
    Sprite::Load("half");
    EXPECT_EQ(run.errors, std::vector<std::string>{"The picture half cannot be read"});

    show("screens/panel")();
    run.Frames(1);
    run.engine.Draw();
    Screen::Resize({64, 64});
    run.engine.Draw();
    Screen::GetPainter().SavePicture(folder.path / "small.png");
    Try("small.png", Damaged(ReadText(folder.path / "small.png")), show("small"));
}

TEST_F(BrokenFiles, FrameStates) {
    WriteText(folder.path / "hit.json", R"({"start": "idle", "states": {
        "idle": {"loop": true, "keys": {"": {"t": [0, 0.01, 0.02], "position": [[0, 0], [0, 0.1], [0, 0]], "angle": [1, 2, 3]}}},
        "hit": {"length": 0.02, "next": "idle", "calls": [{"t": 0.01, "name": "Attack"}], "keys": {"": {"t": [0], "scale": [[1, 2]], "active": [1]}}}},
        "changes": [{"to": "hit", "trigger": "x"}, {"from": "idle", "to": "hit", "when": {"open": 0}}]})");
    Try("hit.json", Broken(ReadText(folder.path / "hit.json")), [] {
        Object* object = Object::Create("animated");
        object->SetActive(false);
        object->AddComponent<FrameAnimator>()->states = "hit";
        object->SetActive(true);
        object->GetComponent<FrameAnimator>()->Play("hit");
    });
}

TEST_F(BrokenFiles, Sounds) {
    Take("sound");
    const std::string path = "sound/effects/03_click_a";
    Try(path + ".ogg", Damaged(ReadText(folder.path / (path + ".ogg"))), [&] {
        SoundRef clip = SoundClip::Load(path);
        while (!clip->IsReady()) std::this_thread::yield();
        clip->Chunk(1.3f);
    });
}

TEST_F(BrokenFiles, TextMarks) {
    const std::string text =
        "<b>a</b><color=#ff00cc80>b<size=80%>\xE1\xBA\xA1<sprite=1></size><sprite "
        "index=2></color>\n<size=40>";
    for (const std::string& copy : Damaged(text)) {
        TextStyle style;
        style.wrap = true;
        TextLayout layout(copy, style, {30, 30});
        layout.Draw(Screen::GetPainter(), {});
    }
}

TEST_F(BrokenFiles, Preferences) {
    Preferences::Open(folder.path / "data");
    for (int i = 0; i < 200; ++i) Preferences::SetText("key" + std::to_string(i), std::string(100, 'x'));
    Preferences::Close();
    std::string good = ReadText(folder.path / "data/preferences.sqlite");
    for (const std::string& copy : Damaged(good)) {
        WriteText(folder.path / "data/preferences.sqlite", copy);
        Preferences::Open(folder.path / "data");
        if (Preferences::IsStopped()) continue;  // its first bytes say that nobody may write
        Preferences::SetText("new", "value");
        EXPECT_TRUE(Preferences::Flush());
        Preferences::Open(folder.path / "data");
        EXPECT_EQ(Preferences::GetText("new"), "value");
        Preferences::Close();
    }
}
