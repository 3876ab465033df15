#pragma once

// The body (vat the) of a unit, base or ground area: whose it is and how large.
struct InfoVatTheData {
    int keyDicMain = 0;
    int typeVatThe = 0;  // a VATTHE_ of TypeManager
    int idGroup = 0;
    bool isBaseNormal = false;
    int typeHit = 0;  // whose attacks come from it: a HIT_ of TypeManager
    float width = 0, height = 0;
    float zObject = 0;       // its depth across the lane
    float heightObject = 0;  // how high it can be hit
    float zObjectHalf = 0, widthHalf = 0, heightHalf = 0, heightObjectHalf = 0;
    bool defauntBase = false;  // isBaseNormal as it was set up

    void SetChangeSize(float newWidth, float newHeight, float newZObject, float newHeightObject) {
        width = newWidth;
        height = newHeight;
        zObject = newZObject;
        heightObject = newHeightObject;
        widthHalf = width * 0.5f;
        heightHalf = height * 0.5f;
        zObjectHalf = zObject * 0.5f;
        heightObjectHalf = heightObject * 0.5f;
    }
    void SetBaseNormal(bool value) { isBaseNormal = value; }
    void ChangeGroup(int group) { idGroup = group; }
};
