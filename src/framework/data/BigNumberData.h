#pragma once
#include "framework/common/math/BigNumberAlpha.h"
#include "framework/data/DataGroup.h"

namespace Utilities::Pattern::Data {

// One big number, saved as its readable value and its power of ten.
class BigNumberData : public DataGroup {
public:
    explicit BigNumberData(int id, Common::BigNumberAlpha defaultValue = 0)
        : DataGroup(id),
          mReadable(AddData<FloatData>(0, defaultValue.readableValue)),
          mPow(AddData<IntegerData>(1, defaultValue.pow)) {}

    Common::BigNumberAlpha Value() const { return {mReadable->Value(), mPow->Value()}; }
    void SetValue(const Common::BigNumberAlpha& value) {
        mReadable->SetValue(value.readableValue);
        mPow->SetValue(value.pow);
    }

private:
    FloatData* mReadable;
    IntegerData* mPow;
};

}  // namespace Utilities::Pattern::Data
