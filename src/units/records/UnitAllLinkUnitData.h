#pragma once
#include <vector>

struct LinkUnitData {
    int typeLink = 0;     // a TYPE_LINK_UNIT_ of TypeManager
    int typePosLink = 0;  // this unit's part in it: a TYPE_LINK_POS_
    float timeLink = 0, countTimeLink = 0;
    int keyDicUnitLink = 0;
};

// A unit's ties to others, such as that between rider and mount.
struct UnitAllLinkUnitData {
    std::vector<LinkUnitData> linkUnitDatas;

    void AddLinkUnit(int typeLink, int posLink, float timeLink, int keyDicUnitLink) {
        linkUnitDatas.push_back({typeLink, posLink, timeLink, 0, keyDicUnitLink});
    }
    // The newest of that type.
    void RemoveLinkUnit(int typeLink) {
        for (auto link = linkUnitDatas.end(); link != linkUnitDatas.begin();) {
            if ((--link)->typeLink != typeLink) continue;
            linkUnitDatas.erase(link);
            return;
        }
    }
    // Of the oldest of that type; -1 for none.
    int GetIndexListLinkUnit(int typeLink) const {
        for (int i = 0; i < int(linkUnitDatas.size()); ++i)
            if (linkUnitDatas[size_t(i)].typeLink == typeLink) return i;
        return -1;
    }
    void UpdateMe(float deltaTime) {
        for (LinkUnitData& link : linkUnitDatas) link.countTimeLink += deltaTime;
    }
};
