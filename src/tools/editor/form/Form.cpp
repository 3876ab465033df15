#include "tools/editor/form/Form.h"

#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/common/Text.h"

using engine::Object;
using Utilities::Common::ToText;

namespace {

constexpr float kBareFieldHeight = 44;
constexpr engine::Color kWritten{0.11f, 0.13f, 0.26f}, kRefused{0.82f, 0.1f, 0.16f};

template <class T>
T& PartOf(const FormCell& cell, const char* name) {
    return *cell.GetObject()->Find(name)->GetComponent<T>();
}

template <class T, class Parse>
FormCell& BindNumber(Form& form, const std::string& name, const std::string& caption, const Lens<T>& value,
                     Form::Nonsense nonsense, Parse parse) {
    return form.Input(
        name, caption, [value] { return ToText(*value); },
        [value, nonsense, parse](const std::string& text) {
            std::optional<T> number = parse(text);
            if (number || nonsense == Form::Nonsense::GivesZero) *value = number.value_or(0);
            return number.has_value();
        });
}

void ShowPicture(const FormCell& cell, const Choice& kind) {
    auto& icon = PartOf<engine::Image>(cell, "icon");
    icon.sprite = kind.icon;
    icon.SetEnabled(kind.icon != nullptr);
    for (const engine::SpriteRef& layer : kind.layers) {
        auto* image = icon.GetObject()->Copy(cell.GetObject(), "layer")->GetComponent<engine::Image>();
        image->sprite = layer;
        image->SetEnabled(true);
    }
    if (!kind.figure) return;
    auto& figure = PartOf<engine::SkeletonGraphic>(cell, "figure");
    figure.skeleton = kind.figure;
    figure.skin = kind.skin;
    figure.GetObject()->SetActive(true);
}

}  // namespace

std::optional<float> ParseFinite(const std::string& text) {
    std::optional<float> number = Utilities::Common::ParseFloat(text);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::string Joined(const std::vector<int>& numbers, const char* separator) {
    std::string text;
    for (int number : numbers) text += (text.empty() ? "" : separator) + std::to_string(number);
    return text;
}

FormCell& Form::Make(const char* widget, const std::string& name) {
    return *engine::Template::Get("editor/Widgets")
                ->Find(widget)
                ->Copy(mGroup, name)
                ->GetComponent<FormCell>();
}

// ---- fields

FormCell& Form::MakeField(const char* widget, const std::string& name, const std::string& caption) {
    FormCell& cell = Make(widget, name);
    PartOf<engine::Text>(cell, "caption").text = caption;
    return caption.empty() ? cell.Height(kBareFieldHeight) : cell;
}

Form::Action Form::AfterChange(FormCell& cell) const {
    return [view = mView, &cell] {
        if (cell.mThen) cell.mThen();
        view->Refresh();
    };
}

FormCell& Form::Input(const std::string& name, const std::string& caption, std::function<std::string()> show,
                      std::function<bool(const std::string&)> write) {
    FormCell& cell = MakeField("Input", name, caption);
    auto* field = cell.GetComponent<engine::InputField>();
    cell.mShowValue = [field, show] {
        field->SetTextSilently(show());
        field->label->color = kWritten;
    };
    cell.mShowValue();
    field->changed.Add([field, write, changed = AfterChange(cell)](const std::string& text) {
        field->label->color = write(text) || text.empty() ? kWritten : kRefused;
        changed();
    });
    return cell;
}

FormCell& Form::Number(const std::string& name, const std::string& caption, Lens<int> value,
                       Nonsense nonsense) {
    return BindNumber(*this, name, caption, value, nonsense, Utilities::Common::ParseInt);
}

FormCell& Form::Number(const std::string& name, const std::string& caption, Lens<float> value,
                       Nonsense nonsense) {
    return BindNumber(*this, name, caption, value, nonsense, ParseFinite);
}

FormCell& Form::Text(const std::string& name, const std::string& caption, Lens<std::string> value) {
    return Input(
        name, caption, [value] { return *value; },
        [value](const std::string& text) {
            *value = text;
            return true;
        });
}

FormCell& Form::Switch(const std::string& name, const std::string& caption, bool on,
                       std::function<void(bool)> write) {
    FormCell& cell = Make("Switch", name);
    PartOf<engine::Text>(cell, "caption").text = caption;
    auto* toggle = cell.GetComponent<engine::Toggle>();
    toggle->SetOnSilently(on);
    toggle->changed.Add([write, changed = AfterChange(cell)](bool isOn) {
        write(isOn);
        changed();
    });
    return cell;
}

FormCell& Form::Switch(const std::string& name, const std::string& caption, Lens<bool> value) {
    return Switch(name, caption, *value, [value](bool on) { *value = on; });
}

FormCell& Form::Select(const std::string& name, const std::string& caption, Lens<int> value,
                       Options options) {
    size_t chosen = size_t(std::ranges::find(options, *value, &Option::value) - options.begin());
    if (chosen == options.size()) options.push_back({"unknown (" + ToText(*value) + ")", *value});
    std::vector<std::string> texts;
    for (const Option& option : options) texts.push_back(option.text);

    FormCell& cell = MakeField("Select", name, caption);
    auto* list = cell.GetComponent<engine::DropDown>();
    list->SetOptions(std::move(texts));
    list->SetValueSilently(int(chosen));
    list->changed.Add([value, options, changed = AfterChange(cell)](int index) {
        *value = options[size_t(index)].value;
        changed();
    });
    return cell;
}

// ---- things to press

FormCell& Form::MakePressed(const char* widget, const std::string& name, const std::string& text,
                            Action action) {
    FormCell& cell = Make(widget, name);
    PartOf<engine::Text>(cell, "text").text = text;
    if (!action) {
        PartOf<engine::Text>(cell, "text").color.a = 0.6f;
        return cell.Tint({0, 0, 0, 0.22f});
    }
    cell.GetObject()->AddComponent<engine::Button>()->click.Add([view = mView, &cell, action] {
        view->RebuildSoon();
        action();
        if (cell.mThen) cell.mThen();
    });
    return cell.Tint(Ink::kPlain);
}

FormCell& Form::Button(const std::string& name, const std::string& text, Action action) {
    return MakePressed("Button", name, text, std::move(action));
}

FormCell& Form::Symbol(const std::string& name, const std::string& symbol, Action action) {
    FormCell& cell = MakePressed("Symbol", name, "", std::move(action));
    PartOf<engine::Image>(cell, "icon").sprite = engine::Sprite::Load("editor/" + symbol);
    return cell;
}

FormCell& Form::Delete(Action action) {
    return Symbol("btnDel", "cross", std::move(action)).Tint(Ink::kDanger).AtRight();
}

FormCell& Form::Tile(const std::string& name, const Choice& kind, const std::string& mark, Action action) {
    FormCell& cell = MakePressed("Tile", name, kind.name, std::move(action));
    PartOf<engine::Text>(cell, "mark").text = mark;
    ShowPicture(cell, kind);
    return cell;
}

FormCell& Form::Chip(const std::string& name, const Choice& kind, const std::string& text, Action action) {
    FormCell& cell = MakePressed("Chip", name, text, std::move(action));
    ShowPicture(cell, kind);
    return cell;
}

FormCell& Form::Swatch(const std::string& name, const std::string& text, engine::Color color, Action action) {
    FormCell& cell = MakePressed("Swatch", name, text, std::move(action));
    PartOf<engine::Image>(cell, "bg").color = color;
    return cell;
}

// ---- things to read

FormCell& Form::Label(const std::string& name, const std::string& text) {
    FormCell& cell = Make("Label", name);
    cell.GetComponent<engine::Text>()->text = text;
    return cell;
}

FormCell& Form::Heading(const std::string& text) {
    FormCell& cell = Make("Heading", "heading");
    cell.GetComponent<engine::Text>()->text = text;
    return cell.OnNewLine();
}

FormCell& Form::Hint(const std::string& text) {
    FormCell& cell = Make("Hint", "hint");
    cell.GetComponent<engine::Text>()->text = text;
    return cell.OnNewLine();
}

// ---- groups

Form Form::MakeGroup(const char* widget, const std::string& name, float span, float columns) {
    FormCell& cell = Make(widget, name).Span(span > 0 ? span : mColumns);
    cell.mColumns = columns > 0 ? columns : cell.span;
    return {*mView, *cell.GetObject(), cell.mColumns};
}

Form Form::Card(const std::string& name, float span, float columns) {
    return MakeGroup("Card", name, span, columns);
}

Form Form::Group(const std::string& name, float span, float columns) {
    return MakeGroup("Group", name, span, columns);
}
