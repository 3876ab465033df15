#include "engine/ui/controls/DropDown.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

void DropDown::Show() {
    if (label) label->text = value >= 0 && value < int(options.size()) ? options[size_t(value)] : "";
}

void DropDown::SetOptions(std::vector<std::string> texts) {
    Close();
    options = std::move(texts);
    SetValueSilently(value);
}

void DropDown::SetValueSilently(int index) {
    value = std::clamp(index, 0, std::max(int(options.size()) - 1, 0));
    Show();
}

void DropDown::SetValue(int index) {
    int before = value;
    SetValueSilently(index);
    if (value != before) changed(value);
}

void DropDown::OnEnable() { Show(); }
void DropDown::OnDisable() { Close(); }
void DropDown::OnClick(const WidgetTouch&) { Open(); }

void DropDown::Open() {
    auto* canvas = GetObject()->GetComponentInParent<Canvas>();
    if (mOpen || !canvas || !list || !row || !list->Rect()) return;

    Object* cover = Object::Create("open " + GetObject()->Name(), canvas->GetObject());
    mOpen = cover;
    cover->AddComponent<Graphic>();
    cover->Rect()->anchorMin = cover->Rect()->sizeDelta = {0, 0};
    cover->Rect()->anchorMax = {1, 1};
    cover->AddComponent<Button>()->click.Add({this, &DropDown::Close});

    // The same place and size, whatever it was anchored to.
    Vec2 size = list->Rect()->Size();
    Vec3 place = list->Position();
    Object* opened = list->Copy(list->Parent(), list->Name());
    opened->SetParent(cover);
    opened->Rect()->anchorMin = opened->Rect()->anchorMax = {0.5f, 0.5f};
    opened->Rect()->SetSize(size);
    opened->SetPosition(place);

    auto authored = list->GetComponentsInChildren<Button>(true);
    auto index = std::ranges::find(authored, row.Get()) - authored.begin();
    Object* first = opened->GetComponentsInChildren<Button>(true).at(size_t(index))->GetObject();
    for (int i = 0; i < int(options.size()); ++i) {
        Object* choice = first->Copy(first->Parent(), options[size_t(i)]);
        if (auto* text = choice->GetComponentInChildren<Text>(true)) text->text = options[size_t(i)];
        choice->GetComponent<Button>()->click.Add({this, [this, i] {
                                                       Close();
                                                       SetValue(i);
                                                   }});
        choice->SetActive(true);
    }
    first->SetActive(false);
    opened->SetActive(true);

    // A long list near the edge moves into the screen.
    Layout::ArrangeBelow(opened);
    Rect shown = opened->Rect()->WorldBounds(), screen = cover->Rect()->WorldBounds();
    float up = std::max(0.f, screen.min.y - shown.min.y);
    opened->SetPosition(opened->Position() + Vec3{0, std::min(up, screen.max.y - shown.max.y)});
}

void DropDown::Close() {
    if (!mOpen) return;
    mOpen->SetActive(false);
    mOpen->Destroy();
    mOpen = nullptr;
}

REGISTER_COMPONENT(DropDown)

}  // namespace engine
