#pragma once
#include <string>

// Aids for tracing the unit AI while working on it: which unit, plan and action to trace, how such lines
// begin, and the names of the kinds. The game itself calls none of this.
//
//     if (ConfigDebug::CheckDebugUnit(unit.Key(), unit.idUnit))
//         Debug::Log(ConfigDebug::strLogStartKHPlan + ConfigDebug::GetStrKeHoach(plan.typeKH));
class ConfigDebug {
public:
    static inline bool isDebugPlanAI = true;
    static inline bool isCheckIDUnit = true, isCheckKeyUnit = true;
    static inline int idUnitDebug = 3, keyMainUnitDebug = 10;
    static inline bool isCheckTypePlanAI = false, isCheckTypeActionAI = false;
    static inline int typePlanAIDebug = -1, typeActionAIDebug = -1;  // -1: every kind

    static constexpr const char* strLogTarget = "A --->";
    static constexpr const char* strLogConditionGetNextAction = "TYPE_CONDITION_CHECK_GET_NEXT_ACTION:";
    static constexpr const char* strLogKHPlan = "TYPE_CONDITION_CHECK_GET_PLAN:";
    static constexpr const char* strLogEndAction = "TYPE_CONDITION_CHECK_END_ACTION:";
    static constexpr const char* strLogStartAction = "ACTION--->";
    static constexpr const char* strLogStartKHPlan = "KH PLAN--->";
    static constexpr const char* strLogCheckCondition = "CHECK CONDITION--->";
    static constexpr const char* strLogCheckGetNextAction = "JOB GET NEXT ACTION--->";
    static constexpr const char* strLogCheckEndAction = "JOB CHECK END ACTION--->";
    static constexpr const char* strLogCheckEndPlan = "***JOB CHECK END KH PLAN--->";
    static constexpr const char* strLogCheckGetPlan = "JOB CHECK GET PLAN--->";

    static int GetKeyCheckPlan();  // tells the lines of one frame from the next
    static bool CheckDebugPlanAI() { return isDebugPlanAI; }
    static bool CheckDebugUnit(int keyUnit, int idUnit);
    static bool CheckTypePlanAI(int typePlanAI, int keyUnit, int idUnit);
    static bool CheckActionAIPlan(int typeActionAI, int typePlanAI, int keyUnit, int idUnit);

    // The constant's name. The later kinds give "chua co ..." (there is no such kind yet).
    static std::string GetStrAction(int typeAction);
    static std::string GetStrKeHoach(int typeKH);
    static std::string GetStrDKActionType(int typeDKAction);
};
