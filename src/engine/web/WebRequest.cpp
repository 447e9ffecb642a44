#include "engine/web/WebRequest.h"
#include "base/Guard.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/Workers.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/BundleCache.h"
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

/// The file name at the end of an address.
std::string_view FileName(std::string_view url) {
    url = url.substr(0, url.find_first_of("?#"));
    return url.substr(url.rfind('/') + 1);
}

bool IsLocal(std::string_view url) { return url.starts_with('/'); }

/// Answers a call with the content of a local file, read piece by piece.
void ReadLocalFile(WebCall& call) {
    const int file = open(call.url.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
    const Scope close([file] { ::close(file); });
    struct stat facts {};
    if (file < 0 || fstat(file, &facts) != 0)
        throw GameError(std::string("Can't read the file: ") + std::strerror(errno));
    if (!S_ISREG(facts.st_mode)) throw GameError("Can't read the file: it is something else");
    call.status = 200;
    call.answerHeaders.Set("CONTENT-LENGTH", std::to_string(facts.st_size));
    std::string piece(256 << 10, '\0');
    while (!call.isAborted) {
        const ssize_t got = read(file, piece.data(), piece.size());
        if (got < 0 && errno != EINTR) throw GameError(std::string("Can't read the file: ") + std::strerror(errno));
        if (got == 0) break;
        if (got > 0) call.AddBytes({piece.data(), static_cast<size_t>(got)});
    }
}

void Start(const std::shared_ptr<WebCall>& call) {
    if (!IsLocal(call->url)) {
        IWebLine::Current().Start(call);
        return;
    }
    Workers::Current().Run(
        [call] {
            std::string error;
            try {
                ReadLocalFile(*call);
            } catch (const std::exception& fault) {
                call->status = 0;
                error = fault.what();
            }
            call->End(std::move(error));
        },
        [call](std::exception_ptr) { call->isDone = true; });
}

/// Ends a call that was never started.
void Fail(const std::shared_ptr<WebCall>& call, std::string why) {
    call->networkError = std::move(why);
    Player::Current().Post([call] { call->isDone = true; });
}

}  // namespace

WebRequest::WebRequest(std::string url, std::string method) : _call(std::make_shared<WebCall>()) {
    _call->url = std::move(url);
    _call->method = std::move(method);
}

WebRequest::~WebRequest() { _call->isAborted = true; }

Ptr<WebRequest> WebRequest::ForBundle(std::string url, const Hash128& hash) {
    auto request = Make<WebRequest>(std::move(url));
    request->_bundleFile = BundleCache::File(FileName(request->Url()), hash);
    request->_isForBundle = true;
    return request;
}

void WebRequest::SetHeader(std::string_view name, std::string value) {
    auto& headers = Unsent().headers;
    for (WebHeader& header : headers) {
        if (EqualsIgnoringCase(header.name, name)) {
            header.value = std::move(value);
            return;
        }
    }
    headers.push_back({std::string(name), std::move(value)});
}

WebCall& WebRequest::Unsent() {
    if (_isSent) throw GameError("the web request has been sent");
    return *_call;
}

void WebRequest::Send() {
    Unsent();
    _isSent = true;
    if (!_isForBundle) {
        Start(_call);
        return;
    }
    if (_bundleFile.empty()) {
        Fail(_call, "The address has no usable file name");
        return;
    }
    const auto sink = std::make_shared<BundleSink>(_bundleFile, IsLocal(_call->url) ? _call->url : "");
    _call->sink = sink;
    std::error_code error;
    if (!std::filesystem::exists(_bundleFile, error)) {
        Start(_call);
        return;
    }
    auto isOpen = std::make_shared<bool>(false);
    Workers::Current().Run([sink, isOpen] { *isOpen = sink->OpenCached(); },
                           [call = _call, isOpen](std::exception_ptr) {
                               if (!*isOpen) {  // the cached file is damaged, so it is downloaded again
                                   Start(call);
                                   return;
                               }
                               call->status = 200;
                               call->isDone = true;
                           });
}

void WebRequest::Abort() {
    if (_call->isDone) return;
    _call->isAborted = true;
    _isSent = true;
    auto ended = std::make_shared<WebCall>();
    ended->url = _call->url;
    ended->downloaded = _call->downloaded.load();
    _call = ended;
    Fail(ended, "The request was aborted");
}

std::string WebRequest::ErrorText() const {
    if (IsNetworkError()) return _call->networkError;
    if (!IsHttpError()) return {};
    const std::string line = Header("STATUS");
    const size_t blank = line.find(' ');
    return blank == line.npos ? std::to_string(_call->status) : line.substr(blank + 1);
}

const std::string& WebRequest::Bytes() const {
    static const std::string nothing;
    return IsDone() ? _call->bytes : nothing;
}

std::string WebRequest::Text() const {
    std::string_view bytes = Bytes();
    if (bytes.starts_with("\xEF\xBB\xBF")) bytes.remove_prefix(3);
    std::string text;
    text.reserve(bytes.size());
    for (size_t at = 0; at < bytes.size();) {
        if (static_cast<unsigned char>(bytes[at]) < 0x80)
            text += bytes[at++];
        else
            AppendCharacter(text, NextCharacter(bytes, at));
    }
    return text;
}

std::string WebRequest::Header(std::string_view name) const { return Headers().Get(ToUpper(name)); }

const OrderedMap<std::string, std::string>& WebRequest::Headers() const {
    static const OrderedMap<std::string, std::string> none;
    return IsDone() ? _call->answerHeaders : none;
}

Ptr<AssetBundle> WebRequest::Bundle() {
    if (!_bundle && IsDone() && !Failed())
        if (const auto sink = std::dynamic_pointer_cast<BundleSink>(_call->sink))
            _bundle = AssetBundle::Open(sink->TakeBundle());
    return _bundle;
}

}  // namespace engine
