#include "probe/Probe.h"

#include <cstdio>
#include <iostream>
#include <iterator>
#include <sstream>

#include "battle/player/WorldPlayer.h"
#include "battle/world/WorldControlStage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/input/Input.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/touch/TouchRouter.h"
#include "model/economy/LogicAPI.h"
#include "model/texts/Localization.h"
#include "probe/Monkey.h"

using namespace engine;

namespace {
constexpr float kFrame = 1.f / 60;

bool IsOnScreen(Vec2 place) {
    Vec2 size = Screen::Size();
    return place.x >= 0 && place.y >= 0 && place.x <= size.x && place.y <= size.y;
}
}  // namespace

void Probe::Wait(float seconds) { run.Frames(std::max(1, int(std::lround(seconds / kFrame))), kFrame); }

Object* Probe::Find(const std::string& name) {
    Object* object = World::FindObject(name);
    if (!object) Log::Error("There is no object " + name);
    return object;
}

Object* Probe::FindShown(const std::string& name) {
    Object* object = Find(name);
    if (!object) return nullptr;
    bool isShown = object->ActiveInHierarchy();
    if (isShown && IsOnScreen(PlaceOnScreen(*object))) return object;
    Log::Error("Nobody sees " + name + ", which is " + (isShown ? "off the screen" : "hidden"));
    return nullptr;
}

Vec2 Probe::PlaceOnScreen(const Object& object, Vec2 offset) const {
    if (auto* canvas = object.GetComponentInParent<Canvas>()) {
        Vec2 middle = object.Rect() ? object.Rect()->Bounds().Center() : Vec2{};
        return canvas->WorldToPixels() * (object.Place() * middle) + offset * canvas->PixelsPerCanvas();
    }
    Camera* camera = Camera::Main();
    return camera ? camera->WorldToScreen(object.SeenPosition()) + offset : Vec2{};
}

bool Probe::Reaches(const Object& widget) const {
    Vec2 place = PlaceOnScreen(widget);
    if (!widget.ActiveInHierarchy() || !IsOnScreen(place)) return false;
    const Graphic* met = TouchRouter::Topmost(place);
    const Object* object = met ? met->GetObject() : nullptr;
    while (object && object != &widget) object = object->Parent();
    return object != nullptr;
}

bool Probe::Press(const std::string& name) { return Drag(name, {}); }

bool Probe::Drag(const std::string& name, Vec2 way) {
    Object* object = FindShown(name);
    if (object) Slide(PlaceOnScreen(*object), PlaceOnScreen(*object, way));
    return object;
}

void Probe::Slide(Vec2 from, Vec2 to) {
    constexpr int kSteps = 20;
    Input::FeedTouch(0, Touch::Phase::Began, from);
    run.Frames(1, kFrame);
    if (!(from == to)) {
        for (int i = 1; i <= kSteps; ++i) {
            Input::FeedTouch(0, Touch::Phase::Moved, Lerp(from, to, float(i) / kSteps));
            run.Frames(1, kFrame);
        }
    }
    Input::FeedTouch(0, Touch::Phase::Ended, to);
    run.Frames(2, kFrame);
}

bool Probe::Hold(const std::string& name) {
    Object* object = FindShown(name);
    if (!object) return false;
    mHeld.push_back(PlaceOnScreen(*object));
    Input::FeedTouch(int(mHeld.size()), Touch::Phase::Began, mHeld.back());
    run.Frames(2, kFrame);
    return true;
}

void Probe::Release() {
    for (size_t i = 0; i < mHeld.size(); ++i) Input::FeedTouch(int(i) + 1, Touch::Phase::Ended, mHeld[i]);
    mHeld.clear();
    run.Frames(2, kFrame);
}

std::string Probe::Read(const std::string& name, const std::string& field) {
    Object* object = Find(name);
    if (!object) return "";
    if (field == "active") return object->ActiveInHierarchy() ? "true" : "false";
    size_t point = field.find('.');
    for (const auto& component : object->Components()) {
        if (component->Type().name != field.substr(0, point)) continue;
        Json fields = component->Type().write(*component);
        if (point == field.npos) return WriteJsonText(fields);
        auto found = fields.find(field.substr(point + 1));
        if (found != fields.end())
            return found->is_string() ? found->get<std::string>() : WriteJsonText(*found);
    }
    Log::Error(name + " has no field " + field);
    return "";
}

bool Probe::Picture(const std::filesystem::path& png) {
    // After a change of size, pictures become sharp over a few frames.
    for (int i = 0; i < 8; ++i) {
        run.engine.Draw();
        if (Screen::IsOpen())
            for (auto& backend = Screen::GetPainter().GetBackend(); !backend.ordered.empty();)
                backend.KeepOrdered(0);
    }
    return Screen::GetPainter().SavePicture(png);
}

bool Probe::ShowTemplate(const std::string& path) {
    Object* original = Template::Get(path);
    if (!original) return false;
    Object* canvas = nullptr;
    if (original->Rect()) {
        canvas = Object::Create("Canvas");
        canvas->AddComponent<RectTransform>();
        canvas->AddComponent<Canvas>();
    } else if (!Camera::Main()) {
        Object::Create("Camera")->AddComponent<Camera>();
    }
    original->Copy(canvas, original->Name())->SetActive(true);
    return true;
}

bool Probe::ShowFigure(const std::string& name, const std::string& animation, int frames,
                       const std::string& skin) {
    SkeletonRef skeleton = SkeletonData::Load("characters/" + name);
    const SkeletonAnimation* shown = skeleton ? skeleton->FindAnimation(animation) : nullptr;
    if (!shown || frames < 1) return false;
    // In a scene of its own, in place of the figure before.
    World::UnloadScene("Figure");
    run.Frames(1, kFrame);
    World::CreateScene("Figure");
    // Each stands on its own piece of the drawing's canvas, 6.4 by 5.4 units, at most six in a row.
    constexpr Vec2 kCell{6.4f, 5.4f};
    int columns = std::min(frames, 6), rows = (frames + columns - 1) / columns;
    Screen::Resize({320.f * float(columns), 270.f * float(rows)});
    auto* camera = Object::Create("Camera")->AddComponent<Camera>();
    camera->size = kCell.y * float(rows) / 2;
    camera->background = {0.56f, 0.71f, 0.43f, 1};
    for (int i = 0; i < frames; ++i) {
        Object* object = Object::Create(name);
        object->SetLocalPosition(
            {(float(i % columns) - float(columns) / 2) * kCell.x + skeleton->ground.x / 100,
             (float(rows) / 2 - float(i / columns)) * kCell.y - 5, float(i)});
        auto* figure = object->AddComponent<SkeletonRenderer>();
        figure->skeleton = skeleton;
        figure->skin = skin;
        figure->heightScale = 0.01f;
        figure->advancesItself = false;
        figure->Initialize();
        // The last frame of a loop is the first again.
        float steps = float(std::max(1, shown->loops ? frames : frames - 1));
        figure->Player().Set(0, animation, shown->loops).SetTrackTime(shown->duration * float(i) / steps);
    }
    return true;
}

bool Probe::Do(const std::string& line) {
    std::istringstream words(line);
    std::string step, what;
    words >> step >> what;
    std::string rest = line.size() > step.size() ? line.substr(step.size() + 1) : "";
    if (step.empty() || step[0] == '#') return true;
    if (step == "scene") {
        auto load = World::LoadScene(what);
        for (int i = 0; i < 1000 && !load->IsDone(); ++i) run.Frames(1, kFrame);
        return load->IsDone() && World::IsSceneLoaded(what);
    }
    if (step == "world")
        return WorldControlStage::CreateNewMapWorld(std::atoi(what.c_str())) && Do("scene GamePlay");
    if (step == "play") return WorldPlayer(*this).PlayUntil(what);
    if (step == "player") return SetUpPlayer(rest);
    if (step == "language") return Localization::currentLanguage(what), true;
    if (step == "claim") {
        int id = 0, amount = 0;
        words >> id >> amount;
        RewardInfo gift(std::atoi(what.c_str()), id, amount);
        return LogicAPI::ClaimReward(gift), true;
    }
    if (step == "template") return ShowTemplate(what);
    if (step == "figure") {
        std::string animation, skin = "skin1";
        int frames = 0;
        words >> animation >> frames >> skin;
        return ShowFigure(what, animation, frames, skin);
    }
    if (step == "effects")
        return ShowEffects(std::strtof(what.c_str(), nullptr),
                           {std::istream_iterator<std::string>(words), {}});
    if (step == "wait") {
        float seconds = std::strtof(what.c_str(), nullptr);
        return Wait(seconds), seconds > 0;
    }
    if (step == "press") return Press(rest);
    if (step == "show") {
        Object* hidden = Find(rest);
        return hidden && (hidden->SetActive(true), Wait(0), true);
    }
    if (step == "hold") return Hold(rest);
    if (step == "release") return Release(), true;
    if (step == "type") return Input::FeedText(rest), Wait(0), true;
    if (step == "picture") return Picture(rest);
    if (step == "size") {
        int width = 0, height = 0;
        if (std::sscanf(what.c_str(), "%dx%d", &width, &height) != 2) return false;
        Screen::Resize({float(width), float(height)});
        return Wait(0), true;
    }
    if (step == "drag") {
        Vec2 way;
        words >> way.x >> way.y;
        return Drag(what, way);
    }
    if (step == "key") {
        Key key = what == "Escape" ? Key::Escape : what == "Enter" ? Key::Enter : Key::None;
        Input::FeedKey(key, true);
        Wait(0);
        Input::FeedKey(key, false);
        return Wait(0), key != Key::None;
    }
    if (step == "monkey") {
        unsigned seed = 0;
        int acts = std::atoi(what.c_str());
        return acts > 0 && words >> seed && Monkey(*this, seed).Romp(acts);
    }
    if (step == "read") {
        std::string field;
        words >> field;
        std::cout << what << " " << field << ": " << Read(what, field) << "\n";
        return true;
    }
    Log::Error("There is no step \"" + step + "\"");
    return false;
}

bool Probe::DoAll(const std::string& script) {
    std::istringstream lines(script);
    for (std::string line; std::getline(lines, line);) {
        if (Do(line)) continue;
        Log::Error("The script ended at: " + line);
        return false;
    }
    return true;
}
