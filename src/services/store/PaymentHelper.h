#pragma once
#include <string>
#include <vector>

#include "engine/base/Delegate.h"

// The store of the platform. There is none yet, so it never starts.
class PaymentHelper {
public:
    static PaymentHelper& Instance() {
        static PaymentHelper instance;
        return instance;
    }
    void InitProducts(const std::vector<std::string>& /*ids*/, engine::Delegate<void(bool)> onFinished = {}) {
        onFinished(false);
    }
};
