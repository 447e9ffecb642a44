#pragma once
#include "net/networkSignals.h"
#include "ui/network/connectionPopups.h"

// The commands that run on the popup signals of the newer network stack.

namespace Diza {

class IDeviceInformationService;
class IPopupFactory;

struct BadConnectionPopupModel {
    Ptr<BadConnectionPopup> Popup;  // created at first use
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

/// Shows a retry popup in place of the previous one.
class RetryPopupCommand final {
public:
    RetryPopupCommand(NetworkConnectionPopupModel& model, IDeviceInformationService& device)
        : _model(model), _device(device) {}
    void Execute(const ShowConnectionPopupSignal& signal);

private:
    NetworkConnectionPopupModel& _model;
    IDeviceInformationService& _device;
};

/// Tells the player the address of a page that can't be opened.
class WebPagePopupCommand final {
public:
    explicit WebPagePopupCommand(IPopupFactory& popups) : _popups(popups) {}
    void Execute(const WebPageFailedSignal& signal);

private:
    IPopupFactory& _popups;
};

}  // namespace Diza
