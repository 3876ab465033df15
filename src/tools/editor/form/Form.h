#pragma once
#include <optional>

#include "tools/editor/form/Choice.h"
#include "tools/editor/form/FormView.h"
#include "tools/editor/form/Lens.h"

// What the colours of the editors mean.
struct Ink {
    static constexpr engine::Color kPlain{0.29f, 0.36f, 0.58f};  // any button
    static constexpr engine::Color kMain{0.2f, 0.58f, 0.36f};    // the one that adds or confirms
    static constexpr engine::Color kDanger{0.72f, 0.24f, 0.3f};  // the one that deletes
    static constexpr engine::Color kChosen{0.8f, 0.52f, 0.13f};  // the open tab
    static constexpr engine::Color kError{1, 0.52f, 0.52f};      // a text that says what is wrong
    static constexpr engine::Color kNone{0.5f, 0.5f, 0.5f};      // what is missing or can't be edited
};

// The binder of all editors. Each call names a control, its caption and the field that it edits; the widget
// (from "editor/Widgets"), its place, filling, parsing and writing back follow from that:
//
//     form.Number("inputDelayWave", "Wait before (s)", wave[&InfoWave::delayWave]);
//     form.Rows("key", keys, [&](Form row, Lens<int> key, size_t i) {
//         row.Number("inputKey", "Key", key);
//         row.Delete(keys, i);
//     });
//     form.Add("btnAddKey", "+ Key", keys, 0);
//
// Widgets flow through the form's columns, a line at a time. Filling never writes; every change by the author
// is written at once. A Form is only a handle and is passed by value.
class Form {
public:
    using Action = std::function<void()>;
    enum class Nonsense { GivesZero, IsIgnored };  // what a text does that is no number

    explicit Form(FormView& view) : Form(view, *view.GetObject(), view.columns) {}

    // ---- fields; an empty caption takes no room
    FormCell& Number(const std::string& name, const std::string& caption, Lens<int> value,
                     Nonsense nonsense = Nonsense::GivesZero);
    FormCell& Number(const std::string& name, const std::string& caption, Lens<float> value,
                     Nonsense nonsense = Nonsense::GivesZero);
    FormCell& Text(const std::string& name, const std::string& caption, Lens<std::string> value);
    // A field with rules of its own. `write` says whether the text makes sense; it is red while it does not,
    // and `show` replaces it when the author leaves.
    FormCell& Input(const std::string& name, const std::string& caption, std::function<std::string()> show,
                    std::function<bool(const std::string&)> write);
    FormCell& Switch(const std::string& name, const std::string& caption, Lens<bool> value);
    FormCell& Switch(const std::string& name, const std::string& caption, bool on,
                     std::function<void(bool)> write);
    // A number that no option has is shown as it is, and stays until another is chosen.
    FormCell& Select(const std::string& name, const std::string& caption, Lens<int> value, Options options);

    // ---- things to press; the form is built anew afterwards
    FormCell& Button(const std::string& name, const std::string& text, Action action);
    FormCell& Tile(const std::string& name, const Choice& kind, const std::string& mark, Action action);
    FormCell& Chip(const std::string& name, const Choice& kind, const std::string& text, Action action = {});
    // A button with a block of colour, for rows whose colour says something.
    FormCell& Swatch(const std::string& name, const std::string& text, engine::Color color,
                     Action action = {});

    // ---- things to read
    FormCell& Label(const std::string& name, const std::string& text = {});
    FormCell& Heading(const std::string& text);
    FormCell& Hint(const std::string& text);  // one quiet line

    // ---- groups, with as many columns as they span unless told; Cell() lays them out and colours them
    Form Card(const std::string& name, float span = 0, float columns = 0);
    Form Group(const std::string& name, float span = 0, float columns = 0);  // unseen
    FormCell& Cell() const { return *mGroup->GetComponent<FormCell>(); }

    // ---- lists
    // A card for each element, named "name0", "name1" and so on.
    template <class T, class BuildRow>
    void Rows(const std::string& name, const ListLens<T>& list, BuildRow buildRow, float span = 0) {
        for (size_t i = 0; i < list->size(); ++i) buildRow(Card(name + std::to_string(i), span), list[i], i);
    }
    template <class T>
    FormCell& Add(const std::string& name, const std::string& text, ListLens<T> list, T fresh) {
        return Button(name, text, [list, fresh] { list->push_back(fresh); }).Tint(Ink::kMain);
    }
    template <class T>
    FormCell& Delete(ListLens<T> list, size_t index) {
        return Delete([list, index] { EraseAt(*list, index); });
    }
    FormCell& Delete(Action action);  // "btnDel"
    // "btnUp" and "btnDown", which move the element by one place.
    template <class T>
    void Move(ListLens<T> list, size_t index, const Action& then = {}) {
        auto swapWith = [list, index](size_t other) {
            return [list, index, other] {
                if (std::max(index, other) < list->size()) std::swap((*list)[index], (*list)[other]);
            };
        };
        Symbol("btnUp", "up", swapWith(index - 1)).Then(then).AtRight();
        Symbol("btnDown", "down", swapWith(index + 1)).Then(then);
    }

private:
    Form(FormView& view, engine::Object& group, float columns)
        : mView(&view), mGroup(&group), mColumns(columns) {}
    FormCell& Make(const char* widget, const std::string& name);
    FormCell& MakeField(const char* widget, const std::string& name, const std::string& caption);
    FormCell& MakePressed(const char* widget, const std::string& name, const std::string& text,
                          Action action);
    FormCell& Symbol(const std::string& name, const std::string& symbol, Action action);
    Form MakeGroup(const char* widget, const std::string& name, float span, float columns);
    Action AfterChange(FormCell& cell) const;

    engine::Ref<FormView> mView;
    engine::Ref<engine::Object> mGroup;
    float mColumns;
};

// None for a text that is no number, or none that a file could hold.
std::optional<float> ParseFinite(const std::string& text);
std::string Joined(const std::vector<int>& numbers, const char* separator);
