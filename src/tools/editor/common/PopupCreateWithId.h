#pragma once
#include "tools/editor/common/EditorPopup.h"

// Asks for the id ("idInput") and the type ("type") of something new. An id must be above 0 and free; else
// "txtError" says why nothing was made. The type stays as it was last chosen.
class PopupCreateWithId : public EditorPopup {
public:
    struct Question {
        std::string title, typeCaption;
        Options types;  // none: only the id is asked for
        std::function<bool(int id)> isTaken;
        std::function<void(int id, int type)> create;
        std::function<std::string(int type)> explain = {};
    };

protected:
    void Ask(Question question);

private:
    void Build() override;
    void Confirm() override;

    Question mQuestion;
    std::string mId, mError;
    int mType = 0;
};
