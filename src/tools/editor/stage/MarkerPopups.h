#pragma once
#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/ElementPopup.h"

// What a right click on a door, a weather zone or a ground area opens.

class PopupEdotDoor : public ElementPopup<InfoDoor> {
public:
    FIELDS(PopupEdotDoor)

private:
    void Build() override;
    void BuildTargets(Form form);
    static void BuildConditions(Form form, const char* heading, const char* addButton,
                                const ListLens<DKTriggerWave>& list);
};

class PopupEditWeather : public ElementPopup<WeatherInfo> {
public:
    FIELDS(PopupEditWeather)

private:
    void Build() override;
};

class PopupEditSurfaceStart : public ElementPopup<InfoSurfaceStart> {
public:
    FIELDS(PopupEditSurfaceStart)

private:
    void Build() override;
};
