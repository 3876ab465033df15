/*
 * Asks for an id until it is usable: a good one hides the popup and goes to the question's create,
 * while a bad one leaves it open with the reason.
 */
#include "tools/editor/common/PopupCreateWithId.h"

#include "framework/common/Text.h"

void PopupCreateWithId::Ask(Question question) {
    // Presets the first type when the question before had none, as at the first Ask.
    if (mQuestion.types.empty() && !question.types.empty()) mType = question.types.front().value;
    mQuestion = std::move(question);
    mId = mError = "";
    Show();
    SelectFirstField();
}

void PopupCreateWithId::Build() {
    Form form = Begin(mQuestion.title, 3.5f);
    form.Text("idInput", "Id", {this, mId}).Span(1.3f);
    if (!mQuestion.types.empty())
        form.Select("type", mQuestion.typeCaption, {this, mType}, mQuestion.types).Span(0);
    if (mQuestion.explain) form.Hint("").Says([this] { return mQuestion.explain(mType); });
    if (!mError.empty()) form.Label("txtError", mError).Tint(Ink::kError).Span(0);
    OkAndCancel();
}

void PopupCreateWithId::Confirm() {
    // Text that is no number counts as 0 and gets the same message.
    int id = Utilities::Common::ParseInt(mId).value_or(0);
    if (id <= 0 || mQuestion.isTaken(id)) {
        mError = id <= 0 ? "An id is a whole number above 0." : "The id " + std::to_string(id) + " is taken.";
        // This also brings about the rebuild in LateUpdate that puts the error on the screen.
        return SelectFirstField();
    }
    Hide();
    mQuestion.create(id, mType);
}
