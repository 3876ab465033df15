/*
 * Sorts the cells of a grid into areas in one pass and notes which areas touch. Each cell joins
 * the area of an equal neighbour already seen, or founds one; where it joins two areas, they are
 * merged. The numbers given on the way have gaps after merging, so NumberAreas closes them at the
 * end and fills the public list.
 */
#include "tools/editor/paths/AreaBuilder.h"

#include <algorithm>

namespace {
void AddOnce(std::vector<int>& list, int id) {
    if (!std::ranges::count(list, id)) list.push_back(id);
}
}  // namespace

AreaBuilder::AreaBuilder(Grid& grid) : mWidth(grid.width) {
    for (int y = 0; y < grid.height; ++y)
        for (int x = 0; x < grid.width; ++x) AddCell(*grid.GetGridObject(x, y));
    NumberAreas();
}

void AreaBuilder::AddCell(const GridNode& node) {
    int index = int(arrGirdMap.size());
    // 0 stands for no area yet, as numbers start at 1.
    int own = 0;
    // Kept until the cell's own area is known, which may be only after both neighbours were looked
    // at.
    std::vector<int> near;
    auto look = [&](int neighbour) {
        const GirdInAreaPathfinding& cell = arrGirdMap[size_t(neighbour)];
        if (cell.typeNode != node.typeNode)
            AddOnce(near, cell.idArea);
        else if (!own)
            own = cell.idArea;
        else if (own != cell.idArea)
            MergeArea(own, cell.idArea);
    };
    if (node.x > 0) look(index - 1);
    if (node.y > 0) look(index - mWidth);
    if (!own) {
        own = mNextId++;
        mAreas[own].typeArea = node.typeNode;
    }
    for (int area : near) CheckSetLinkArea(own, area);
    mAreas[own].arrIndexGird.push_back(index);
    arrGirdMap.push_back({node.x, node.y, index, node.typeNode, own});
}

void AreaBuilder::MergeArea(int idAreaGiuLai, int idAreaGopVao) {
    AreaPathfinding merged = std::move(mAreas[idAreaGopVao]);
    mAreas.erase(idAreaGopVao);
    for (int cell : merged.arrIndexGird) {
        mAreas[idAreaGiuLai].arrIndexGird.push_back(cell);
        arrGirdMap[size_t(cell)].idArea = idAreaGiuLai;
    }
    for (int area : merged.arrIdAreaPathfindingNear) {
        // The neighbours must forget the old number, or NumberAreas would look up an area that is
        // gone.
        std::erase(mAreas[area].arrIdAreaPathfindingNear, idAreaGopVao);
        CheckSetLinkArea(idAreaGiuLai, area);
    }
}

void AreaBuilder::CheckSetLinkArea(int idAreaA, int idAreaB) {
    AddOnce(mAreas[idAreaA].arrIdAreaPathfindingNear, idAreaB);
    AddOnce(mAreas[idAreaB].arrIdAreaPathfindingNear, idAreaA);
}

void AreaBuilder::NumberAreas() {
    std::map<int, int> numbers;
    // The right side is worked out before the new entry is made, so the first area gets 1. Areas
    // 1, 3 and 4 become 1, 2 and 3.
    for (auto& [id, area] : mAreas) numbers[id] = int(numbers.size()) + 1;
    for (auto& [id, area] : mAreas) {
        area.id = numbers[id];
        // Needs the whole table, since an area may touch one that comes later.
        for (int& near : area.arrIdAreaPathfindingNear) near = numbers[near];
        listAreaPathfinding.push_back(std::move(area));
    }
    for (GirdInAreaPathfinding& cell : arrGirdMap) cell.idArea = numbers[cell.idArea];
}
