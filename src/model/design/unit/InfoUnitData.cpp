#include "model/design/unit/InfoUnitData.h"

InfoUnitData::InfoUnitData(const InfoUnit& basedata)
    : basedata(basedata),
      atkMeleeBase(basedata.atkMeleeBase),
      atkRangeBase(basedata.atkRangeBase),
      rankUnit(basedata.rank) {}
