#pragma once
#include "tools/editor/common/EditorPopup.h"

// A popup that edits one element of a list in place, and can delete it.
template <class T>
class ElementPopup : public EditorPopup {
public:
    void SetInfo(ListLens<T> list, size_t index) {
        mList = std::move(list);
        mIndex = index;
        Show();
    }

protected:
    Lens<T> Element() const { return mList[mIndex]; }
    void DeleteButton() {
        Footer()
            .Button("btnDelete", "Delete",
                    [this] {
                        Hide();
                        EraseAt(*mList, mIndex);
                    })
            .Tint(Ink::kDanger);
    }
    void DeleteAndDone() {
        DeleteButton();
        Done();
    }

private:
    ListLens<T> mList;
    size_t mIndex = 0;
};
