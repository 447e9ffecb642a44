#pragma once
#include "frame/modules/CoreLoggerModule.h"

namespace Diza {

/// The native library for payments in the store.
class PaymentModule final : public BaseModule {
public:
    PaymentModule() : BaseModule("paymentReworkModuleVersion") { DependOn<CoreLoggerModule>(); }
};

}  // namespace Diza
