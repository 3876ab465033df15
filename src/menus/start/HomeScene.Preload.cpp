// What the home scene has drawn ahead: the land behind the loading screen, and the closed panels in the spare
// time of its first frames.
#include "menus/start/HomeScene.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "menus/common/Widgets.h"
#include "menus/home/AllPanels.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/art/AssetsCollection.h"
#include "model/heroes/UnitsGroup.h"
#include "model/texts/LocalizedLabel.h"

using CoreGameBase::UI::MainPanel;
using engine::Object;
using engine::Preload;

namespace {

// Camera and canvas are both 19.2 units wide.
float PixelsOfAUnit() { return engine::Screen::Size().x / 19.2f; }

// Widgets that are never shown. They stand for what a panel learns only when it opens.
class Shelf {
public:
    // The shelf is inactive, so its widgets don't appear on the screen, yet they hang in the tree
    // that is handed to Preload.
    explicit Shelf(Object* parent) : mShelf(Object::Create("picturesAhead", parent)) {
        mShelf->SetActive(false);
    }
    Object* GetObject() const { return mShelf; }

    // Each of these is as large as the widget that it is like.
    void Add(const engine::Image& like, engine::SpriteRef sprite, engine::Look look = engine::Look::Normal) {
        // The look and the aspect are set as well as the sprite, so that the picture is prepared
        // in the form in which the panel draws it.
        auto& icon = AddLike(like);
        icon.sprite = std::move(sprite);
        icon.look = look;
        icon.keepsAspect = true;
    }
    void Add(const engine::Text& like, std::string letters) {
        auto& text = AddLike(like);
        text.text = std::move(letters);
        text.style = like.style;
    }
    void Add(const engine::SkeletonGraphic& like, const CharacterData& hero) {
        auto& figure = AddLike(like);
        figure.skeleton = hero.GetSkeletonData();
        figure.skin = hero.GetSkillName();
        figure.heightScale = like.heightScale;
    }

private:
    // Makes an empty widget of the same type and size, which the caller fills. The model must lie
    // below the parent of the shelf, because the walk up ends there.
    template <class Widget>
    Widget& AddLike(const Widget& like) {
        Object* object = Object::Create("picture", mShelf);
        object->AddComponent<engine::RectTransform>()->sizeDelta = like.GetRect()->Size();
        float scale = 1;
        // The shelf lacks the objects between its parent and the model, so their scales are
        // multiplied into one. A widget scaled 0.5 in a panel scaled 0.8 gets 0.4.
        for (Object* above = like.GetObject(); above != mShelf->Parent(); above = above->Parent())
            scale *= above->LocalScale().y;
        object->SetLocalScale({scale, scale});
        return *object->AddComponent<Widget>();
    }

    Object* mShelf;
};

constexpr const char* kAllLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz!%+,-.:";

void AddHeroes(Shelf& shelf, const MainPanel& main) {
    const UpgradeHeroPanel& upgrade = *main.UpgradeHeroPanel();
    // The upgrade panel shows one hero at a time, so filling it covers just one; here each
    // unlocked hero gets a figure, names and perk icons. The name is added twice because two
    // panels show it in text widgets of their own.
    for (UnitData* unit : GameData::Instance()->UnitsGroup()->GetUnitsUnlocked()) {
        auto& hero = static_cast<CharacterData&>(*unit);
        shelf.Add(*upgrade.model, hero);
        shelf.Add(*upgrade.txtName, hero.GetName());
        shelf.Add(*main.EditTeamPanel()->txtName, hero.GetName());
        // Perks above the rank of the hero are grey: with requiredRank 3, rank 2 gives Grey and
        // rank 3 Normal.
        for (UnitPerkData* perk : hero.GetPerks())
            shelf.Add(
                *upgrade.mListPerkUI.front()->imgIconPerk, perk->GetIcon(),
                hero.Rank() < perk->baseData().requiredRank ? engine::Look::Grey : engine::Look::Normal);
    }
    for (const auto& rank : AssetsCollection::instance().rankSprites) shelf.Add(*upgrade.imgRank, rank);
    // The moods run from 1 to 5 inclusive.
    for (int mood = 1; mood <= 5; ++mood) shelf.Add(*upgrade.mTxtEmojiNow, Widgets::MoodEmoji(mood));
}

// The names of opponents aren't known yet, so the first opponent's text is given the whole set of
// letters in their place. The player's own name is known and added as it is.
void AddRivals(Shelf& shelf, const MainPanel& main) {
    const UIPVPLobby& lobby = *main.UIPVPLobby();
    shelf.Add(*lobby.m_MyInfomation->m_TextName, PlayerCard::MyName());
    shelf.Add(*lobby.m_MyInfomation->m_TextRank, "#");
    shelf.Add(*lobby.m_Opponents.front()->m_TextName, kAllLetters);
}

const RewardView& GiftCard(const MainPanel& main) {
    // Passes true to search closed panels too. The result is dereferenced at once, so there must
    // be a reward card below the main panel.
    return *main.GetObject()->GetComponentInChildren<RewardView>(true);
}

void AddGifts(Shelf& shelf, const MainPanel& main) {
    const RewardView& card = GiftCard(main);
    const AssetsCollection& art = AssetsCollection::instance();
    for (const auto* icons : {&art.commonSprites, &art.powerUpItemSprites})
        for (const auto& icon : *icons) shelf.Add(*card.mImgIcon, icon);
    // What the two lines will say depends on the gift, so the letters are prepared instead.
    for (const auto& line : {card.mTxtInfo1, card.mTxtInfo2}) shelf.Add(*line, kAllLetters);
}

// Filled, they tell best what they will show. None of this changes the save or is reported.
void FillClosedPanels(const MainPanel& main) {
    Object* all = main.GetObject();
    for (auto* label : all->GetComponentsInChildren<LocalizedLabel>(true)) label->SetText();
    main.ShopPanel()->SetInfo();
    main.SpinningWheelPanel()->CompleteSpin();
    main.EditTeamPanel()->FillCells();
    all->GetComponentInChildren<BossPopup>(true)->SetInfo();
    // Without an unlocked hero there is nothing to fill the panel with, and front() on an empty
    // list would be undefined.
    if (auto heroes = GameData::Instance()->UnitsGroup()->GetUnitsUnlocked(); !heroes.empty())
        main.UpgradeHeroPanel()->Init(static_cast<CharacterData*>(heroes.front()));
}

}  // namespace

void HomeScene::OnLoading() {
    if (!GameData::Instance()) return;  // the game begins with this scene
    // Room is made before the first pictures are prepared. The canvas is looked up among inactive
    // objects too, as this runs behind the loading screen.
    Preload::MakeRoom(GetObject()->Parent()->GetComponentInChildren<engine::Canvas>(true)->PixelsPerCanvas());
    Preload::Pictures(Land(), PixelsOfAUnit());
}

void HomeScene::PreloadPanels() {
    if (!Preload::IsWanted()) return;
    constexpr float kSwell = 1.03f;  // of a popup that springs up
    const MainPanel& main = *MainPanel::instance();
    // Comes before the shelves, so that the panels already hold their contents when widgets are
    // copied in size and style.
    FillClosedPanels(main);
    // Two shelves, because the gifts are prepared a second time at a larger scale.
    Shelf heroes(main.GetObject()), gifts(main.GetObject());
    AddHeroes(heroes, main);
    AddRivals(heroes, main);
    AddGifts(gifts, main);
    // Starts from the parent of the main panel, so both shelves are within the tree. On a screen
    // 1920 pixels wide a unit has 100 pixels, which makes 103 here and 110 for the gifts below.
    Preload::Pictures(main.GetObject()->Parent(), PixelsOfAUnit() * kSwell);
    constexpr float kSwellOfGift = 1.1f;  // whose card pops up
    for (Object* popping : {gifts.GetObject(), GiftCard(main).GetObject()})
        Preload::Pictures(popping, PixelsOfAUnit() * kSwellOfGift);
}
