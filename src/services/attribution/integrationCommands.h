#pragma once
#include "frame/tracking/integrationSignals.h"
#include "services/attribution/AdjustTrackingProvider.h"

namespace Diza {

class IAssetDownloadService;
struct InAppPurchaseSuccessfullyCompletedSignal;

class UserRegisterSuccessfullyCommand final : public Object {
public:
    UserRegisterSuccessfullyCommand(ITrackingProvider& provider, ICrashlyticsService& crashlytics)
        : _provider(provider), _crashlytics(crashlytics) {}

    void Execute(const UserRegisterSuccessfullySignal& signal);

private:
    ITrackingProvider& _provider;
    ICrashlyticsService& _crashlytics;
};

class UserLoginSuccessfullyCommand final : public Object {
public:
    explicit UserLoginSuccessfullyCommand(ITrackingProvider& provider) : _provider(provider) {}

    void Execute(const UserLoginSuccessfullySignal& signal) { _provider.SetUserId(signal.UserVo.PortalId); }

private:
    ITrackingProvider& _provider;
};

class AssetsDownloadStartedCommand final : public Object {
public:
    explicit AssetsDownloadStartedCommand(IAssetDownloadService& downloads) : _downloads(downloads) {}

    void Execute();

private:
    IAssetDownloadService& _downloads;
};

/// Reports the end of the tutorial after the first download that follows a registration.
class AssetsDownloadFinishedCommand final : public Object {
public:
    explicit AssetsDownloadFinishedCommand(ITrackingProvider& provider) : _provider(provider) {}

    void Execute();

private:
    ITrackingProvider& _provider;
};

class TrackInAppPurchaseSucceededCommand final : public Object {
public:
    TrackInAppPurchaseSucceededCommand(ITrackingProvider& provider, ICrashlyticsService& crashlytics)
        : _provider(provider), _crashlytics(crashlytics) {}

    void Execute(const InAppPurchaseSuccessfullyCompletedSignal& signal);

private:
    ITrackingProvider& _provider;
    ICrashlyticsService& _crashlytics;
};

/// Reports that the game is ready to play, once per run.
class PlayerReadyToPlayCommand final : public Object {
public:
    explicit PlayerReadyToPlayCommand(ITrackingProvider& provider) : _provider(provider) {}

    void Execute();

private:
    ITrackingProvider& _provider;
    bool _wasSent = false;
};

}  // namespace Diza
