#include "net/tools/FileDownload.h"
#include "engine/Player.h"
#include "engine/web/WebRequest.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/routines/CoRoutineProvider.h"

namespace Diza {
namespace {

constexpr int FileDownloadAttempts = 10;
constexpr engine::Seconds FileDownloadPause{2};
constexpr double LongestSilence = 10;  // seconds without any data, after which an attempt has failed
constexpr double LongestTrouble = 30;  // seconds awake, after which a server that only stays silent is given up

}  // namespace

void FileDownload::GetFile(std::string url, OnText callback, std::function<void()> onError, FileDownloadType fileType) {
    CoRoutineProvider::Instance().StartCoroutine(
        DownloadFile(std::move(url), std::move(callback), std::move(onError), fileType));
}

engine::Routine FileDownload::DownloadFile(std::string url, OnText callback, std::function<void()> onError,
                                           FileDownloadType fileType) {
    const auto received = Make<std::optional<std::string>>();
    const OnAttempt keep = [received](bool success, const std::string& text) {
        if (success) *received = text;
    };
    double troubleSince = engine::Player::Clock().Time();
    const auto isWorthwhile = [&](int left) {
        const bool isLimited = fileType != FileDownloadType::AssetManifest;
        return !isLimited || (left > 0 && engine::Player::Clock().Time() - troubleSince < LongestTrouble);
    };
    for (int left = FileDownloadAttempts; isWorthwhile(left); --left) {
        const double start = engine::Player::Clock().Time();
        co_yield DownloadFileWWWOnce(url, keep);
        if (*received) {
            if (callback) callback(**received);
            co_return;
        }
        const double end = engine::Player::Clock().Time();
        if (end - start > 2 * LongestSilence) troubleSince = end;  // the line is slow and has broken, but not silent
        co_yield FileDownloadPause;
        DebugLog::Info("Retrying downloading {0}: {1}", url, left);
    }
    if (onError) onError();
}

engine::Routine FileDownload::DownloadFileWWWOnce(std::string url, OnAttempt callback) {
    const auto request = Make<engine::WebRequest>(url);
    request->SetHeader("Authorization", "Basic " + MainGameInstaller::Resolve<MetaData>().BasicAuthString());
    request->SetStallTimeout(LongestSilence);
    request->Send();
    co_yield request;

    const bool success = !request->Failed() && !request->Bytes().empty();
    if (!success) {
        DebugLog::Error("Failed to download file because return code was not 200");
        DebugLog::Warning("Failed to download: {0}, because {1}", url,
                          request->Failed() ? request->ErrorText() : "bytesDownloaded <= 0");
    }
    if (callback) callback(success, success ? request->Text() : "");
}

}  // namespace Diza
