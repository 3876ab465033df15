#include "model/design/InfoSurfaceAreaData.h"

int AllInfoSurfaceAreaData::GetIndexInfoSurfaceArea(int id) const {
    for (size_t i = 0; i < arrInfoSurFaceData.size(); ++i)
        if (arrInfoSurFaceData[i].basedata.id == id) return int(i);
    return -1;
}

InfoSurfaceAreaData AllInfoSurfaceAreaData::GetInfoSurfaceAreaNew(int id) const {
    int index = GetIndexInfoSurfaceArea(id);
    return index >= 0 ? arrInfoSurFaceData[size_t(index)] : InfoSurfaceAreaData();
}
