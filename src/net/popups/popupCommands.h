#pragma once
#include "net/networkSignals.h"
#include "net/popups/connectionPopups.h"

// What the popup signals of the newer way run.

namespace Diza {

class IDeviceInformationService;

struct BadConnectionPopupModel {
    Ptr<BadConnectionPopup> Popup;  // made at first use
};

struct NetworkConnectionPopupModel {
    Ptr<RetryConnectionPopup> Popup;
};

class BadConnectionPopupShowCommand final {
public:
    explicit BadConnectionPopupShowCommand(BadConnectionPopupModel& model) : _model(model) {}
    void Execute();

private:
    BadConnectionPopupModel& _model;
};

class BadConnectionPopupHideCommand final {
public:
    explicit BadConnectionPopupHideCommand(BadConnectionPopupModel& model) : _model(model) {}
    void Execute();

private:
    BadConnectionPopupModel& _model;
};

/// Shows a retry popup in place of the one before.
class RetryPopupCommand final {
public:
    RetryPopupCommand(NetworkConnectionPopupModel& model, IDeviceInformationService& device)
        : _model(model), _device(device) {}
    void Execute(const ShowConnectionPopupSignal& signal);

private:
    NetworkConnectionPopupModel& _model;
    IDeviceInformationService& _device;
};

}  // namespace Diza
