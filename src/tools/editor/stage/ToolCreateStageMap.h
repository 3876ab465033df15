#pragma once
#include <optional>

#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/DragCamera.h"
#include "tools/editor/common/LandView.h"
#include "tools/editor/common/UnsavedWork.h"
#include "tools/editor/form/Lens.h"

class ToolCreateStageMapPanel;

// The map of the stage editor. It holds the open stage and shows it: the land, and a marker for each spawn
// point ("point" and its id), start entry ("unit0", ...), ground area ("surface0"), weather and door. A
// marker is only a view: dragging it writes into its record, and all are made anew when the records may have
// changed.
class ToolCreateStageMap : public engine::Component {
public:
    // The depths of the markers, which also go into the file.
    static constexpr float zDoorSpawn = -1, zPosSpawn = 0, zUnitStartSpawn = 10, zSurfaceStartSpawn = 20,
                           zWeatherSpawn = 30;

    FIELDS(ToolCreateStageMap, panel, dragCamera, land, truck, parentMarkers)
    engine::Ref<ToolCreateStageMapPanel> panel;
    engine::Ref<DragCamera> dragCamera;
    engine::Ref<LandView> land;
    engine::Ref<engine::Object> truck, parentMarkers;

    std::optional<InfoStage> infoStage;  // none until one is opened
    engine::Ref<UnsavedWork> work;
    bool isShowUnitStart = true, isShowPosSpawn = true;

    static engine::Color ColorOf(const InfoPosSpawn& point);
    Lens<InfoStage> Stage();
    void ActiveLoadStage(InfoStage stage);  // in place of the open one
    void ActiveChangeBG(int idBg);
    bool SaveStageMap();                                // false without a stage too
    void RefreshMarkers() { mMarkersAreStale = true; }  // before this frame is drawn

    void OnStart() override;
    void LateUpdate() override;

private:
    void GiveOwnPosition(InfoEnemyWave& entry) const;

    // ToolCreateStageMap.Markers.cpp
    void MarkPosSpawns();
    void MarkStartUnits();
    void MarkSurfaces();
    void MarkWeather();
    void MarkDoors();

    bool mMarkersAreStale = false;
};
