#pragma once
#include "app/core/modules/CoreLoggerModule.h"

namespace Diza {

/// The native library of the store's payments.
class PaymentModule final : public BaseModule {
public:
    PaymentModule() : BaseModule("paymentReworkModuleVersion") { DependOn<CoreLoggerModule>(); }
};

}  // namespace Diza
