/*
 * Lists the spawn points of a stage, creates them and edits them. The list opens a small popup for
 * one point by its index, and creation goes through the stage panel after an id and a type were
 * asked for. The popup for type and size works differently from the others: it edits drafts and
 * writes them to the point only when they pass the check at OK.
 */
#include "tools/editor/stage/PosSpawnPopups.h"

#include "battle/stage/ControlStage.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/Offers.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"

using Utilities::Common::Format;

namespace {

// Coordinates are rounded to two decimals: 3.14159 becomes 314.159, then 314, then 3.14. The size
// is added only for a random point, since Confirm keeps typed sizes for that type alone.
std::string DescribePoint(const InfoPosSpawn& point) {
    auto rounded = [](float value) { return std::round(double(value) * 100) / 100; };
    std::string place = Format("at {0}, {1}", rounded(point.pos.x), rounded(point.pos.y));
    if (point.type != TypeManager::TYPE_SPAWN_POS_RANDOM) return place;
    return Format("{0}, within {1} x {2}", place, point.sizeRd.x, point.sizeRd.y);
}

}  // namespace

// ---- the list

void PopupCreatePosSpawn::SetupInfo(ListLens<InfoPosSpawn> points) {
    listPosSpawn = std::move(points);
    Show();
}

void PopupCreatePosSpawn::Build() {
    Form form = Begin("Spawn points", 5);
    form.Hint("The entries of a wave name them by id. Right-click one on the map for its type and size.");
    form.Hint(Format("The player's army in a boss fight, and a lent hero, come at point {0}.",
                     ControlStage::kPointOfPlayer));
    // Rows are named by the point's id but open it by its index in the list. The two can differ,
    // for instance after a point in the middle was deleted.
    for (size_t i = 0; i < listPosSpawn->size(); ++i) {
        // Used only while the row is built; the callback keeps the index instead of this reference
        // into the list.
        const InfoPosSpawn& point = *listPosSpawn[i];
        form.Swatch(Format("row{0}", point.id), Format("{0}:  {1}", point.id, DescribePoint(point)),
                    ToolCreateStageMap::ColorOf(point),
                    [this, i] { Popup<PopupEditPosSpawnUI>().SetInfo(listPosSpawn, i); })
            .Span(2.5f);
    }
    Footer()
        .Button("btnAddPosSpawn", "+ Point",
                [this] { Popup<PopupCreatePosSpawnType>().SetInfo(listPosSpawn); })
        .Tint(Ink::kMain);
    Done();
}

void PopupCreatePosSpawnType::SetInfo(ListLens<InfoPosSpawn> points) {
    Ask({"New spawn point", "Type", Offers::PositionTypes(),
         [points](int id) { return std::ranges::count(*points, id, &InfoPosSpawn::id) > 0; },
         [this](int id, int type) { Owner<ToolCreateStageMapPanel>().OkCreatePosSpam(id, type); }});
}

void PopupEditPosSpawnUI::Build() {
    Begin(Format("Spawn point {0}", Element()->id), 3).Hint("It lies " + DescribePoint(*Element()) + ".");
    DeleteButton();
    Footer()
        .Button("btnSelect", "Show on the map",
                [this] {
                    // The position is read at the click. Then both this popup and the list behind
                    // it are hidden, to leave the view on the map free.
                    Owner<ToolCreateStageMapPanel>().map->dragCamera->LookAt(Element()->pos);
                    Hide();
                    Popup<PopupCreatePosSpawn>().Hide();
                })
        .Span(1.5f)
        .AtRight();
}

// ---- type and size

void PopupEditInfoPosSpawn::SetInfo(const ListLens<InfoPosSpawn>& points, size_t index) {
    const InfoPosSpawn& point = *points[index];
    // Fills the drafts before the base takes the point, so the form isn't built with the texts of
    // the one edited before.
    typePos = point.type;
    mWidth = Utilities::Common::ToText(point.sizeRd.x);
    mHeight = Utilities::Common::ToText(point.sizeRd.y);
    ElementPopup::SetInfo(points, index);
}

void PopupEditInfoPosSpawn::Build() {
    Form form = Begin(Format("ID: {0}", Element()->id), 3.5f);
    Options types = Offers::PositionTypes();
    // Takes the last type off the offers unless the point already has the custom one. It relies on
    // PositionTypes() listing that type last.
    if (Element()->type != TypeManager::TYPE_SPAWN_POS_CUSTOM) types.pop_back();
    form.Select("typeType", "Where units appear", {this, typePos}, types).Span(1.5f);
    // Bound to texts and not to the point's numbers, so half-typed input stays in the draft.
    form.Text("sizeXInput", "Random: width", {this, mWidth});
    form.Text("sizeYInput", "Random: height", {this, mHeight});
    DeleteButton();
    OkAndCancel();
}

void PopupEditInfoPosSpawn::Confirm() {
    // Stays at its default for types other than random, so choosing such a type drops the old
    // size. Their texts aren't parsed, and bad ones don't prevent OK.
    engine::Vec2 size;
    if (typePos == TypeManager::TYPE_SPAWN_POS_RANDOM) {
        // An empty field counts as 0: a width of "" and a height of "2" give 0 x 2.
        auto read = [](const std::string& text) { return ParseFinite(text.empty() ? "0" : text); };
        auto width = read(mWidth), height = read(mHeight);
        // Leaves before anything is written, so the point is unchanged and the popup stays open
        // for a correction.
        if (!width || !height) return Owner().Warn("The width and the height must be numbers.");
        size = {*width, *height};
    }
    Element()->type = typePos;
    Element()->sizeRd = size;
    Hide();
}

REGISTER_COMPONENT(PopupCreatePosSpawn)
REGISTER_COMPONENT(PopupCreatePosSpawnType)
REGISTER_COMPONENT(PopupEditPosSpawnUI)
REGISTER_COMPONENT(PopupEditInfoPosSpawn)
