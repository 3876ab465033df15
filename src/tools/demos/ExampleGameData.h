#pragma once
#include "framework/data/DataManager.h"
#include "framework/time/TimeCounterData.h"
#include "framework/time/TimerTask.h"

// How a game keeps its values: groups of them, in a saver of their own beside the player's.
namespace Utilities::Demo {

// One value of each plain kind.
class DemoGroup2 : public Pattern::Data::DataGroup {
public:
    using DataGroup::DataGroup;
    virtual void RandomizeData();

    Pattern::Data::IntegerData* const intergerdata = AddData<Pattern::Data::IntegerData>(0);
    Pattern::Data::FloatData* const floatData = AddData<Pattern::Data::FloatData>(1);
    Pattern::Data::LongData* const longData = AddData<Pattern::Data::LongData>(2);
    Pattern::Data::StringData* const stringData = AddData<Pattern::Data::StringData>(3);
    Pattern::Data::BoolData* const boolData = AddData<Pattern::Data::BoolData>(4);
    Pattern::Data::DateTimeData* const dateTimeData = AddData<Pattern::Data::DateTimeData>(5);
};

// The same, and groups within a group.
class DemoGroup1 : public DemoGroup2 {
public:
    using DemoGroup2::DemoGroup2;
    void RandomizeData() override;

    Common::TimeCounterData* const timeCouterData = AddData<Common::TimeCounterData>(6);
    DemoGroup2* const subGroup = AddData<DemoGroup2>(7);
    Common::TimerTask* const timerTask = AddData<Common::TimerTask>(8);
};

// What DemoDataPanel shows.
class DemoGroup3 : public Pattern::Data::DataGroup {
public:
    using DataGroup::DataGroup;

    Pattern::Data::BoolData* const toggleIsOn = AddData<Pattern::Data::BoolData>(0);
    Pattern::Data::StringData* const inputFieldText = AddData<Pattern::Data::StringData>(1);
    Pattern::Data::FloatData* const progressBarValue = AddData<Pattern::Data::FloatData>(2);
    Pattern::Data::IntegerData* const tabIndex = AddData<Pattern::Data::IntegerData>(4);  // from 1
};

class ExampleGameData : public Pattern::Data::DataManager {
public:
    FIELDS(ExampleGameData)
    static ExampleGameData* Instance();

    void Init() override;  // once
    void RandomizeData() { exampleGroup->RandomizeData(); }
    void Log() const;
    void LogAll() const;  // what is stored, and what would be
    static std::string LoadFile(const std::string& pPath, bool pEncrypt);

    void OnCreate() override;

    DemoGroup1* exampleGroup = nullptr;
    DemoGroup3* demoGroup = nullptr;
};

}  // namespace Utilities::Demo
