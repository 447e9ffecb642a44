#include "net/tools/FileDownload.h"
#include "engine/web/WebRequest.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/routines/CoRoutineProvider.h"

namespace Diza {
namespace {

constexpr int FileDownloadAttempts = 10;
constexpr engine::Seconds FileDownloadPause{2};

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
    for (int left = FileDownloadAttempts; left > 0 || fileType == FileDownloadType::AssetManifest; --left) {
        co_yield DownloadFileWWWOnce(url, keep);
        if (*received) {
            if (callback) callback(**received);
            co_return;
        }
        co_yield FileDownloadPause;
        DebugLog::Info("Retrying downloading {0}: {1}", url, left);
    }
    if (onError) onError();
}

engine::Routine FileDownload::DownloadFileWWWOnce(std::string url, OnAttempt callback) {
    const auto request = Make<engine::WebRequest>(url);
    request->SetHeader("Authorization", "Basic " + MainGameInstaller::Resolve<MetaData>().BasicAuthString());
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
