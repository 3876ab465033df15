#pragma once
#include "engine/base/Delegate.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"

// Lets a thing on an editor's map be dragged, and opened with the right button.
class ItemDrag : public engine::Component {
public:
    FIELDS(ItemDrag, sizeItem, isSizeSprite, picture)
    engine::Vec2 sizeItem;     // of its handle
    bool isSizeSprite = true;  // as large as the sprite on its object
    // Can be grabbed as well, where no handle of any item lies.
    engine::Ref<engine::Drawable> picture;
    engine::Delegate<void()> rightActive;
    engine::Event<> moved;

    bool CheckStartTouchMe(engine::Vec2 place) const;  // in the world; the edge counts
    void ChangeSize(engine::Vec2 size) { sizeItem = size; }

    void OnCreate() override;
    void OnStart() override;
};

// The pointer on an editor's map: it drags the item under it, or else pans, the faster the further it has
// left the place where it came down. The wheel zooms, and what lies under the pointer stays there. Stands
// on the camera's holder.
class DragCamera : public engine::Component {
public:
    FIELDS(DragCamera, mCamera, parentCamera, reach, minFov, maxFov, sensitivity)
    static DragCamera* instance();  // of the loaded scene
    engine::Ref<engine::Camera> mCamera;
    engine::Ref<engine::Object> parentCamera;
    engine::Vec2 reach{24, 10};           // how far it pans from the origin, so that the land is never lost
    float minFov = 3.4f, maxFov = 20.4f;  // the camera's size
    float sensitivity = 5;
    bool isLockInput = false;
    bool pans = true;  // off while the pointer has other work on the map

    engine::Event<engine::Vec2> OnSwipeStarted, OnSwipeEnded;  // from the holder

    void Add(ItemDrag& item);
    // The one that is seen there: the frontmost whose handle lies there, else the frontmost whose picture
    // does.
    ItemDrag* ItemAt(engine::Vec2 place) const;
    bool IsDraggingItem() const { return touchStart && itemDrag; }
    void LookAt(engine::Vec2 place);
    void EndTouchCuongChe() { touchStart = false; }  // cuong che: by force
    void ResetInput();

    void Update() override;

private:
    void ReadTouch();
    void ReadMouse();
    void Apply();

    std::vector<engine::Ref<ItemDrag>> listItemDrag;
    engine::Ref<ItemDrag> itemDrag;
    bool touchStart = false;
    engine::Vec2 pointA, pointB;  // where the touch began and where it is, from the holder
    engine::Vec2 mItemStart;
};
