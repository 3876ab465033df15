#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "probe/Probe.h"
#include "tools/demos/DemoPanels.h"
#include "tools/demos/ExampleGameData.h"
#include "tools/demos/ExamplePools.h"

class Demos : public testing::Test {
protected:
    Demos() { Do("scene Example"); }
    void TearDown() override { EXPECT_EQ(probe.run.errors, std::vector<std::string>{}); }
    void Do(const std::string& script) { EXPECT_TRUE(probe.DoAll(script + "\nwait 0.5")); }
    std::string OpenPanels() {
        std::string open;
        for (std::string name : {"1", "1A", "1B", "2", "3", "4", "5"})
            if (engine::World::FindObject("Panel" + name)->ActiveInHierarchy()) open += name + " ";
        return open;
    }

    Probe probe;
};

TEST_F(Demos, PanelsReplaceHideAndCoverEachOther) {
    const std::pair<const char*, const char*> steps[] = {{"press btnPanel2", "2 "},
                                                         {"press btnPanel1", "1 "},
                                                         {"press btnPanel2", "2 "},
                                                         {"press btnPanel3", "2 3 "},
                                                         {"key Escape", "2 "},
                                                         {"key Escape", "1 "},
                                                         {"press btnPanel1A", "1 1A "},
                                                         {"press btnPanel1B", "1 1B "},
                                                         {"key Escape", "1 1A "},
                                                         {"key Escape", "1 "},
                                                         {"key Escape", ""}};
    engine::Object& back = *engine::World::FindObject("btnGlobalBack");
    for (auto [step, open] : steps) {
        Do(step);
        ASSERT_EQ(OpenPanels(), open) << step;
        auto* top = Utilities::Demo::MainPanel::instance()->TopPanel();
        EXPECT_EQ(back.ActiveSelf(), top != nullptr);
        if (top) {
            EXPECT_EQ(back.SiblingIndex() + 1, top->GetObject()->SiblingIndex());
        }
    }
}

TEST_F(Demos, TheDataPanelShowsWhatWasSaved) {
    auto* data = Utilities::Demo::ExampleGameData::Instance();
    data->Init();  // a second time
    Do("press btnDataDemo\nwait 0.1\npress tab3\npress input\ntype Pho\npress btnSave\npress tab1\npress "
       "input\ntype x");
    data->RandomizeData();
    std::string drawn = data->exampleGroup->subGroup->stringData->Value();
    EXPECT_TRUE(drawn.ends_with("asd"));
    data->ActiveSaveData();
    Do("scene Gallery\nscene Example\nwait 0.1\npress btnDataDemo");
    EXPECT_EQ(probe.Read("input", "InputField.text"), "Pho");
    EXPECT_EQ(probe.Read("tab3", "CustomToggleTab.on"), "true");
    EXPECT_EQ(Utilities::Demo::ExampleGameData::Instance()->exampleGroup->subGroup->stringData->Value(),
              drawn);
}

TEST_F(Demos, PoolsKeepTenOfAKindAndForgetAReleaseThatWasOvertaken) {
    auto& pools = *Utilities::Demo::ExamplePoolsManager::Instance();
    probe.Wait(9);
    EXPECT_EQ(pools.GetObject()->GetComponentsInChildren<engine::FrameAnimator>().size(), 40u);

    engine::World::FindObject("Spawner")->SetActive(false);
    engine::Object* cube = pools.Spawn(pools.templates[0], engine::Vec3{});
    pools.Release(cube, 2);
    pools.Release(cube, 0);
    EXPECT_FALSE(cube->ActiveSelf());
    while (!cube->ActiveSelf()) pools.Spawn(pools.templates[0], engine::Vec3{});
    probe.Wait(2.1f);
    EXPECT_TRUE(cube->ActiveSelf());
    pools.Release(cube, 0.1f);
    probe.Wait(0.2f);
    EXPECT_FALSE(cube->ActiveSelf());
}
