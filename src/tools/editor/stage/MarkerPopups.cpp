/*
 * Builds the popups for doors, weather zones and ground areas. Each takes its element as a lens,
 * binds the fields to members of it, and so writes edits into the stage's data without a separate
 * confirm step. The chip for the kind is shared, and so is the list of conditions, which a door
 * uses once for opening and once for closing. Lists of targets and conditions are laid out row by
 * row, each row with its own delete button.
 */
#include "tools/editor/stage/MarkerPopups.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/CreateMapAssetsCollection.h"
#include "tools/editor/common/Offers.h"
#include "tools/editor/common/StageModes.h"

using engine::Vec2;

namespace {

// Shows the kind, and lets the author pick another.
void KindChip(Form form, EditorPanel& panel, const Choice& kind, PopupChoise::Offer (*offer)(),
              const Lens<int>& id) {
    // The offers are made at the click, through the function that the caller passes. The lens is
    // captured by copy because the callback runs after this function has returned; the panel is
    // captured by reference and must outlive the chip.
    form.Chip("btnAvatar", kind, kind.name,
              [&panel, offer, id] {
                  panel.Popup<PopupChoise>().SetInfo(offer(), [id](int picked) { *id = picked; });
              })
        .Span(2);
}

}  // namespace

// ---- a door

void PopupEdotDoor::Build() {
    // Title and chip both come from the door's type, so they are right only for the type at the
    // time of building.
    Lens<InfoDoor> door = Element();
    Choice kind = CreateMapAssetsCollection::instance().GetIconDoor(door->type);
    Form form = Begin(kind.name, 8);
    KindChip(form, Owner(), kind, Offers::Doors, door[&InfoDoor::type]);
    form.Number("inputSizeRdX", "Width", door[&InfoDoor::size][&Vec2::x]);
    form.Number("inputSizeRdY", "Height", door[&InfoDoor::size][&Vec2::y]);
    form.Switch("toggleIsOpen", "Open: the steered hero can enter it", door[&InfoDoor::isOpen]).Span(0);
    // The two lists of conditions get groups of their own, since both name their rows "condition".
    BuildTargets(form.Group("targets"));
    BuildConditions(form.Group("open", 4), "Opens", "btnAddDKTriggerOpen", door[&InfoDoor::dkOpen]);
    BuildConditions(form.Group("close", 4), "Closes", "btnAddDKTriggerClose", door[&InfoDoor::dkClose]);
    if (door->type == TypeManager::TYPE_DOOR_OPEN_ARMORY)
        form.Hint("It offers abilities in a run through a world, and does nothing anywhere else.");
    form.Hint("Stages and conditions are only kept with the door: no battle acts on them.");
    DeleteAndDone();
}

void PopupEdotDoor::BuildTargets(Form form) {
    // The stage that a new target starts with, until the author types another.
    constexpr int kFirstTarget = 101;
    auto targets = Element()[&InfoDoor::listRdMoveStage];
    form.Heading("Leads to one of these stages");
    form.Rows(
        "target", targets,
        [&](Form row, Lens<int> target, size_t i) {
            // Shows the mode of the target stage as the row's background, at 60% of the colour's
            // own alpha: 1 becomes 0.6, and 0.5 becomes 0.3. It holds the address of the cell
            // because the row handle is gone when it runs again after an edit.
            auto color = [cell = &row.Cell(), target] {
                engine::Color ofMode = StageModes::ColorOf(StageModes::OfStage(*target));
                cell->Tint(ofMode.WithAlpha(ofMode.a * 0.6f));
            };
            // Called once here for the stored target; later calls come from the input's Then.
            color();
            row.Input(
                   "inputStage", "", [target] { return std::to_string(*target); },
                   [target](const std::string& text) {
                       // Text that isn't a number counts as 0. Only ids above 0 are stored, so
                       // "abc" or "-5" is refused and the old target stays in the list.
                       int id = Utilities::Common::ParseInt(text).value_or(0);
                       if (id > 0) *target = id;
                       return id > 0;
                   })
                .Then(color)
                .Span(0.95f);
            row.Delete(targets, i);
        },
        4.f / 3);
    form.Add("btnAddListStageMove", "+ Stage", targets, kFirstTarget).OnNewLine();
}

// The add button's name is a parameter because the two lists of a door need different ones. The
// list lens is captured by reference for building the rows.
void PopupEdotDoor::BuildConditions(Form form, const char* heading, const char* addButton,
                                    const ListLens<DKTriggerWave>& list) {
    form.Heading(heading);
    form.Rows("condition", list, [&](Form row, Lens<DKTriggerWave> condition, size_t i) {
        row.Select("typeDKGroup", "When", condition[&DKTriggerWave::type],
                   {{"CLEAR_MAP", TypeManager::TYPE_TRIGGERWAVE_CLEAR_MAP}})
            .Span(1.4f);
        row.Number("inputValue", "Value", condition[&DKTriggerWave::value]);
        row.Number("inputWaveTrigger", "Id of a wave", condition[&DKTriggerWave::indexWaveTrigger]);
        row.Delete(list, i);
    });
    // A new condition starts with the one type that the select offers, so that its choice matches
    // the stored value from the start.
    DKTriggerWave cleared;
    cleared.type = TypeManager::TYPE_TRIGGERWAVE_CLEAR_MAP;
    form.Add(addButton, "+ Condition", list, cleared);
}

// ---- weather and ground

void PopupEditWeather::Build() {
    // The chip changes the zone's id, which decides the kind of weather; level, size and times are
    // kept when another kind is picked.
    Lens<WeatherInfo> zone = Element();
    Form form = Begin("Weather", 5);
    KindChip(form, Owner(), CreateMapAssetsCollection::instance().GetIconWeather(zone->id), Offers::Weathers,
             zone[&WeatherInfo::id]);
    form.Number("inputLevel", "Level", zone[&WeatherInfo::level]);
    form.Number("inputSizeX", "Width", zone[&WeatherInfo::size][&Vec2::x]);
    form.Number("inputSizeY", "Height", zone[&WeatherInfo::size][&Vec2::y]);
    form.Heading("Seconds between two strikes");
    form.Number("inputMinTime", "At least", zone[&WeatherInfo::minTime]);
    form.Number("inputMaxTime", "At most", zone[&WeatherInfo::maxTime]);
    DeleteAndDone();
}

void PopupEditSurfaceStart::Build() {
    Lens<InfoSurfaceStart> surface = Element();
    // The place is a record inside the surface. The lens reaches through it, so type and size are
    // written to the surface itself and not to a copy.
    auto place = surface[&InfoSurfaceStart::infoPosSpawnCustom];
    Form form = Begin("Ground area", 4);
    KindChip(form, Owner(), CreateMapAssetsCollection::instance().GetIconSurface(surface->id),
             Offers::Surfaces, surface[&InfoSurfaceStart::id]);
    form.Number("inputTimeHide", "Lasts (s)", surface[&InfoSurfaceStart::timeHideAdd]).Span(2);
    form.Select("typePos", "Type of its place", place[&InfoPosSpawn::type], Offers::PositionTypes()).Span(2);
    // These two are shown for any type of place, although their label speaks of the random one.
    form.Number("inputSizeRdX", "Random: width", place[&InfoPosSpawn::sizeRd][&Vec2::x]);
    form.Number("inputSizeRdY", "Random: height", place[&InfoPosSpawn::sizeRd][&Vec2::y]);
    form.Hint("A battle lays it at its marker, whatever the type.");
    DeleteAndDone();
}

REGISTER_COMPONENT(PopupEdotDoor)
REGISTER_COMPONENT(PopupEditWeather)
REGISTER_COMPONENT(PopupEditSurfaceStart)
